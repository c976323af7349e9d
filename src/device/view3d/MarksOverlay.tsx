/*
 * Draws a view's marks over its surface, and on request turns a photo and its marks into one
 * picture. Through the ref, `follow` refreshes the live marks and `flatten` queues a photo. The
 * first in the queue replaces the live marks on the sheet until its picture is made or has failed;
 * then the next has its turn.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Circle, G, Line, Rect, Text } from 'react-native-svg';
import { Sheet } from '@/device/sheet';
import type { SheetHandle } from '@/device/sheet/types';
import type { Overlay, Photo } from './stage/ThreeStage';
import { LABEL_FONT_SIZE, type Mark, pictureMarks, toolMarks } from './state/marks';
import type { ViewState } from './state/ViewState';

interface Saving {
  photo: Photo;
  marks: Mark[];
  done: (picture: Promise<string>) => void;
}

const none: Mark[] = [];

/** Handles, measurements, cross-hair and axis. While a picture is saved it shows that, with the marks that go on it. */
export function MarksOverlay({ view, ref }: { view: ViewState; ref: Ref<Overlay> }) {
  const [marks, setMarks] = useState(none);
  const [waiting, setWaiting] = useState<Saving[]>([]);
  const [saving] = waiting;
  const sheet = useRef<SheetHandle>(null);

  useImperativeHandle(ref, () => {
    const follow = () => {
      const all = [...pictureMarks(view), ...toolMarks(view)];
      // The shared `none` lets React see an unchanged state, and the check before drawing compares
      // with this very array.
      setMarks(all.length > 0 ? all : none);
    };
    const flatten = (photo: Photo) =>
      new Promise<string>((done) => {
        // The marks are taken along with the photo, because the view may change while the photo
        // waits. Those of the tools stay out of the picture.
        const added = { photo, marks: pictureMarks(view), done };
        setWaiting((before) => [...before, added]);
      });
    return { follow, flatten };
  }, [view]);

  // Runs once the sheet holds the photo. `done` gets the promise itself, so a failure reaches the
  // caller too, and `finally` moves the queue on either way.
  useEffect(() => {
    if (saving && sheet.current)
      saving.done(sheet.current.toDataUri().finally(() => setWaiting((before) => before.slice(1))));
  }, [saving]);

  if (!saving && marks === none) return null;
  const area = { width: view.viewWidth, height: view.viewHeight };
  const { width, height } = saving?.photo ?? area;
  // Marks count in the view's points, a photo in its own pixels. For a photo 1200 wide over a view
  // of 400 this is 3: marks are drawn three times as large, and the sheet is shown at a third.
  // Without a photo it is 1.
  const density = width / area.width;
  return (
    <Sheet
      ref={sheet}
      pictureUri={saving?.photo.uri}
      size={{ width, height }}
      area={area}
      placement={{ x: 0, y: 0, scale: 1 / density }}
    >
      <G transform={`scale(${density})`}>{(saving?.marks ?? marks).map(drawMark)}</G>
    </Sheet>
  );
}

function drawMark(mark: Mark, key: number) {
  if (mark.kind === 'line') {
    const { from, to, color, width, isDashed } = mark;
    const stroke = { stroke: color, strokeWidth: width, strokeDasharray: isDashed ? '4 4' : undefined };
    return <Line key={key} x1={from.x} y1={from.y} x2={to.x} y2={to.y} {...stroke} />;
  }
  const { x, y } = mark.at;
  if (mark.kind === 'dot') {
    const { radius, color, testID } = mark;
    return <Circle key={key} testID={testID} cx={x} cy={y} r={radius} fill={color} stroke="white" strokeWidth={2} />;
  }
  // `at` is the middle of the label, while SVG places text by its baseline, hence the small shift
  // down.
  const { width, height } = mark;
  return (
    <G key={key}>
      <Rect x={x - width / 2} y={y - height / 2} width={width} height={height} rx={4} fill="white" fillOpacity={0.85} />
      <Text x={x} y={y + 4.5} textAnchor="middle" fontSize={LABEL_FONT_SIZE} fontFamily="sans-serif" fill={mark.color}>
        {mark.text}
      </Text>
    </G>
  );
}
