import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { PowerBI } from '@/sdk';

/** Shows the report that its view names. */
export class PowerBINode extends EngineComponent<{ id?: string; embedUrl?: string; accessToken?: string }> {
  static displayName = engineConstants.component.name.powerbi;

  render() {
    const view: PowerBI | undefined = this.dialogStore?.dialog.view;
    if (!view) return null;
    const Report = engineComponentFactory.getPlatformComponent('powerbi');
    const own = this.resolveProperties();
    // The token is the user's key: it goes to no other address than that of the view itself.
    const accessToken = 'embedUrl' in own && own.embedUrl !== view.embedUrl ? undefined : view.accessToken;
    return <Report accessToken={accessToken} embedUrl={view.embedUrl} id={view.embedId} {...own} />;
  }
}
