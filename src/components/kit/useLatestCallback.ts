export { useLatestCallback } from '@/device/useLatestCallback';
