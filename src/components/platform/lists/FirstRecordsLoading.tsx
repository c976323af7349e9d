import { useEffect, useState } from 'react';
import { PageLoading } from '@/components/platform/page/PageLoading';

/** In milliseconds. Nobody notices a wait that is shorter, but everybody a sign that flashes. */
const UNNOTICED_WAIT = 150;

export function FirstRecordsLoading() {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), UNNOTICED_WAIT);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <PageLoading />;
}
