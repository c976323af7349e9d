import { useEffect } from 'react';
import type { BarCodeCameraComponent, BarCodeCameraProps } from '@/device/barCodeCamera/types';

const openCameras = new Set<BarCodeCameraProps>();

export const BarCodeCamera: BarCodeCameraComponent = (props) => {
  useEffect(() => {
    openCameras.add(props);
    return () => void openCameras.delete(props);
  }, [props]);
  return null;
};

/** What happens in front of the open camera. Call these inside `act`. */
export const camera = {
  isOpen: () => openCameras.size > 0,
  focusPoint: () => [...openCameras][0]?.focusOn,
  see: (data: string) => openCameras.forEach(({ onRead }) => onRead({ data, type: 'qr' })),
  fail: (message: string) => openCameras.forEach(({ onFailure }) => onFailure(message)),
};
