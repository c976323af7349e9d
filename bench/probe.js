// Runs in every measured page: tells when drawing has come to rest and how a scroll went.
(() => {
  const frame = () => new Promise(requestAnimationFrame);
  let changed = 0;
  new MutationObserver(() => {
    changed = performance.now();
  }).observe(document, { subtree: true, childList: true, attributes: true, characterData: true });
  let longest = 0;
  new PerformanceObserver((list) => {
    for (const e of list.getEntries()) longest = Math.max(longest, e.duration);
  }).observe({ type: 'longtask' });

  // Does a visible element with few words, whose text fits, lie in the lowest `height` pixels of the window?
  function low(height, xs, fits) {
    const known = new Map(); // each element's text is read once
    const near = (e) => {
      if (!known.has(e)) {
        const text = e.textContent;
        known.set(e, /INPUT|SELECT/.test(e.tagName) || (text.length < 300 && text.trim() !== '' && fits(text)));
      }
      return known.get(e);
    };
    for (let y = innerHeight - 10; y > innerHeight - height; y -= 10)
      for (const x of xs)
        if (
          document
            .elementsFromPoint(x, y)
            .find(near)
            ?.checkVisibility({ opacityProperty: true, visibilityProperty: true })
        )
          return true;
    return false;
  }
  const filled = () => low(90, [14, 60], () => true);
  const shows = (part) => low(420, [14, 120, 200], (text) => text.includes(part));

  // first: two frames after the window was full and `text` drawn; painted: two frames after the last commit (then 300 ms without one).
  async function drawn(action, text) {
    await frame(); // starts at a fixed place in the frame
    longest = 0;
    const start = performance.now();
    changed = start;
    action();
    let first,
      seen = -1,
      frames = 0,
      painted = start;
    for (;;) {
      await frame();
      const now = performance.now();
      if (changed !== seen) {
        seen = changed;
        frames = 0;
      }
      if (++frames === 2) painted = now;
      if (!first && changed > start && filled() && document.body.textContent.includes(text))
        first = frame().then(() => performance.now() - start);
      if (frames > 2 && now - Math.max(changed, painted) > 300 && (first || now - changed > 4000)) break;
    }
    await new Promise((done) => setTimeout(done, 0));
    return { first: await first, painted: painted - start, longest };
  }

  const scroller = () =>
    document
      .elementsFromPoint(innerWidth / 2, innerHeight / 2)
      .find((e) => e.scrollHeight > e.clientHeight + 1 && /auto|scroll/.test(getComputedStyle(e).overflowY)) ??
    document.scrollingElement;

  // A fling of up to 1.2 s at 100 px per 1/60 s, then a jump to the end, until the text `last` is in the window.
  async function scroll(last) {
    const box = scroller(),
      end = () => box.scrollHeight - box.clientHeight;
    longest = 0;
    const start = await frame();
    let before = start,
      dropped = 0,
      blank = 0,
      frames = 0;
    while (before - start < 1200 && box.scrollTop < end() - 1) {
      box.scrollTop = ((before - start) / 1000) * 6000;
      const now = await frame();
      dropped += Math.max(0, Math.round(((now - before) / 1000) * 60) - 1);
      frames++;
      if (!filled()) blank++;
      before = now;
    }
    const fling = { time: before - start, dropped, blank, frames, longest };
    const jump = performance.now();
    while (performance.now() - jump < 10000) {
      box.scrollTop = end();
      await frame();
      if (shows(last)) break;
    }
    await frame();
    return { ...fling, end: performance.now() - jump, reached: shows(last) };
  }

  // The first text field, focused; each key is timed from its event to the task after the next frame.
  const keys = [];
  function field() {
    const input = document.querySelector('input[type=text], input:not([type]), textarea');
    input.focus();
    input.setSelectionRange(input.value.length, input.value.length);
    addEventListener(
      'keydown',
      (e) => requestAnimationFrame(() => setTimeout(() => keys.push(performance.now() - e.timeStamp))),
      true,
    );
    longest = 0;
  }
  window.probe = { drawn, scroll, field, typed: () => ({ keys, value: document.activeElement.value, longest }) };
})();
