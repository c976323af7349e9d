/*
 * Turns a document into React elements, set inside the engine's context and an error boundary. A
 * failure while the elements are made is caught here. React calls the node components only after
 * `render` has returned, so their failures are left to the boundary.
 */
import { LogLabels } from '@/core/constants';
import { Log } from '@/sdk';
import { EngineErrorBoundary } from './EngineErrorBoundary';
import { EngineErrorView } from './EngineErrorView';
import { type EngineParams, EngineProvider } from './EngineProvider';
import { QuarlElementGenerator } from './QuarlElementGenerator';

export const engine = {
  /** Draws a camel-cased document. Only a rendering inside another one may leave the parameters out. */
  render(tree: unknown, engineParams?: EngineParams) {
    Log.debug(LogLabels.QUARL, 'Quarl Tree:', tree, Log.magenta);
    try {
      const elements = QuarlElementGenerator.generate(tree);
      return (
        <EngineProvider engineParams={engineParams} document={tree}>
          <EngineErrorBoundary document={tree} dialogStore={engineParams?.dialogStore}>
            {elements}
          </EngineErrorBoundary>
        </EngineProvider>
      );
    } catch (error) {
      // This view replaces the whole document and stands outside the provider.
      const message = 'Quarl generation failed with:';
      Log.error(message, error);
      return <EngineErrorView message={message} error={error} />;
    }
  },
};
