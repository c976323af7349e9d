import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { PowerBI } from '@/sdk';

/** Shows the report that its view names. */
export class PowerBINode extends EngineComponent<{ id?: string }> {
  static displayName = engineConstants.component.name.powerbi;

  render() {
    const view: PowerBI | undefined = this.dialogStore?.dialog.view;
    if (!view) return null;
    const Report = engineComponentFactory.getPlatformComponent('powerbi');
    return (
      <Report accessToken={view.accessToken} embedUrl={view.embedUrl} id={view.embedId} {...this.resolveProperties()} />
    );
  }
}
