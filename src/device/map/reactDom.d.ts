/**
 * Types `createPortal`, which draws React children into another DOM element.
 */
declare module 'react-dom' {
  export function createPortal(children: React.ReactNode, container: Element): React.ReactPortal;
}
