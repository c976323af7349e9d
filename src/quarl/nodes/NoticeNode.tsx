import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';

/** Stands in for a kind that this version cannot draw, so that the rest of its form works. */
export class NoticeNode extends EngineComponent {
  render() {
    const view = this.dialogStore?.dialog.view;
    if (!view || !this.determineVisibility()) return null;
    const Notice = engineComponentFactory.getPlatformComponent('notice');
    return <Notice viewName={view.findTitle() || view.name} viewType={view.type} />;
  }
}
