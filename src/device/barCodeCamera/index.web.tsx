/*
 * Draws a video element and leaves the camera and the reading to `readCodes`, which runs from the
 * first drawing until the component goes. A second effect reaches the same camera through the
 * video's stream, to point it at `focusOn`.
 */
import { useEffect, useRef } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { readCodes } from './readCodes';
import type { BarCodeCameraComponent } from './types';

export const BarCodeCamera: BarCodeCameraComponent = ({ focusOn, onRead, onFailure }) => {
  const video = useRef<HTMLVideoElement>(null);
  const read = useLatestCallback(onRead);
  const fail = useLatestCallback(onFailure);

  useEffect(() => {
    const reading = new AbortController();
    if (video.current) readCodes(video.current, reading.signal, read).catch((error: Error) => fail(error.message));
    // Ends the reading loop and turns the camera off, even if it is still being opened at this
    // moment.
    return () => reading.abort();
  }, [read, fail]);

  useEffect(() => {
    // While the camera is opening there is no stream yet, so there is no track to point and the
    // wish is skipped.
    const stream = video.current?.srcObject;
    const track = stream instanceof MediaStream ? stream.getVideoTracks()[0] : undefined;
    const wish = { pointsOfInterest: [focusOn] } as MediaTrackConstraintSet;
    // Most cameras cannot be pointed, and read codes all the same.
    track?.applyConstraints({ ...track.getConstraints(), advanced: [wish] }).catch(() => {});
  }, [focusOn]);

  return <video ref={video} autoPlay muted playsInline style={fillsParent} />;
};

const fillsParent = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;
