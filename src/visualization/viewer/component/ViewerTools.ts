/*
 * Decides which of the viewer's tools can be used, from the host's props and the model that is
 * open. Each command first takes its switch from the props; `offerFor` then marks those that suit
 * the model, and the controls read the result from the commands and from the store's state. The
 * order matters: `mount` takes the switches that need no view, `handleViewCreation` the two that
 * do, and `update` passes on later changes of the props. The host's own commands go through the
 * same check, but are marked on the host's objects and copied into the state for display.
 */
import { VisualizationCustomCommand } from '@/visualization/controls';
import {
  LUMFit,
  LUMHome,
  LUMRedo,
  LUMResetHome,
  LUMSetHome,
  LUMUndo,
} from '@/visualization/viewer/commands/cameraCommands';
import { LUMClipping } from '@/visualization/viewer/commands/LUMClipping';
import { LUMFly } from '@/visualization/viewer/commands/LUMFly';
import { LUMIsolate } from '@/visualization/viewer/commands/LUMIsolate';
import { LUMLevels } from '@/visualization/viewer/commands/LUMLevels';
import { LUMMeasurement } from '@/visualization/viewer/commands/LUMMeasurement';
import { LUMRefresh } from '@/visualization/viewer/commands/LUMRefresh';
import { LUMSheets } from '@/visualization/viewer/commands/LUMSheets';
import { LUMSnapshot } from '@/visualization/viewer/commands/LUMSnapshot';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { isDrawing, type LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import { type HostCommand, type LUMProps, type SwitchName, switchNames } from './LUMProps';
import type { ViewerStore } from './ViewerStore';

const { AccessProtocol, ModelDimensions } = LUM_ENUM;
/** These can only be made on a view that has been created. */
const lateSwitches: readonly SwitchName[] = ['measure', 'fly'];

/**
 * The keys are also names of host props: `takeSwitches` uses one name to find both the command and
 * its switch. A switch name without a command here fails the type check.
 */
const createCommands = (lum: ViewerStore) => ({
  home: new LUMHome(lum),
  fit: new LUMFit(lum),
  setHome: new LUMSetHome(lum),
  resetHome: new LUMResetHome(lum),
  undo: new LUMUndo(lum),
  redo: new LUMRedo(lum),
  snapshot: new LUMSnapshot(lum),
  refresh: new LUMRefresh(lum),
  clip: new LUMClipping(lum),
  isolate: new LUMIsolate(lum),
  measure: new LUMMeasurement(lum),
  fly: new LUMFly(lum),
  sheets: new LUMSheets(lum),
  levels: new LUMLevels(lum),
});

export type Commands = ReturnType<typeof createCommands>;

/** The viewer's commands: which of them the host has switched on, and which suit the open models. */
export class ViewerTools {
  readonly commands: Commands;

  constructor(private readonly lum: ViewerStore) {
    this.commands = createCommands(lum);
  }

  mount() {
    // Measure and fly are left out, since there may be no view yet; `handleViewCreation` takes
    // them later.
    this.takeSwitches(switchNames.filter((name) => !lateSwitches.includes(name)));
    this.takeHostCommands();
    this.lum.zemView.camera.homePositionLockedEvent = this.handleHomePositionLocked;
  }

  handleViewCreation() {
    // The paths go first, so that measure and fly already have them when they are switched on.
    this.takePaths();
    this.takeSwitches(lateSwitches);
  }

  update(previous: LUMProps) {
    const { props, viewCreated } = this.lum;
    // Compares by identity, so a function or array that the host creates anew on each render
    // counts as a change.
    const hasChanged = (name: keyof LUMProps) => props[name] !== previous[name];
    if (hasChanged('crossHairPath') || hasChanged('measureFontPath') || hasChanged('measureIconPath')) this.takePaths();

    // A change to measure or fly before the view exists is skipped but not lost, because
    // `handleViewCreation` reads the props as they are by then.
    const isDue = (name: SwitchName) => name !== 'sheets' && (viewCreated || !lateSwitches.includes(name));
    const switches = switchNames.filter(hasChanged).filter(isDue);
    this.takeSwitches(switches);
    if (hasChanged('levels')) void this.commands.levels.setupLevelsList();
    // Marks every host command as active, so it has to run before `offerFor`, which takes out
    // those that do not suit the model.
    if (hasChanged('customCommands')) this.takeHostCommands();
    // A command that has just been switched on is offered for any model.
    if (switches.length > 0 || hasChanged('customCommands')) this.offerFor(this.lum.currentModel?.at(-1));
  }

  /** The sheets take no part: they are offered for every drawing. */
  offerFor(model?: LUMModelObject) {
    // Without a model the marks stay as they are.
    if (!model) return;
    const { sheets: _sheets, ...builtIn } = this.commands;
    // A command that is switched off has no handler and keeps its old mark, which is why `update`
    // calls this again after a switch has changed.
    const switchedOn = Object.values(builtIn).filter(({ callbackHandler }) => callbackHandler);
    for (const command of [...switchedOn, ...this.hostCommands]) command.isUXActive = suits(command, model);
    // The state holds copies, so new marks reach the controls only through this call.
    this.showHostCommands();
  }

  async closeAllCommands() {
    const { lum } = this;
    lum.zemView.closeAllCommands();
    lum.zemView.camera.homePositionLocked = false;
    // Either flag is enough: the toolbar, the sheets menu and the layers menu close together, and
    // the list of layers is emptied.
    if (lum.state.fabToolBar.isSheetsFabToolbarOpen || lum.state.isDocumentFabToolbarExpanded) {
      lum.setState({
        fabToolBar: { isSheetsFabToolbarOpen: false },
        isDocumentFabToolbarExpanded: false,
        isSheetsMenuOpen: false,
        levels: { isLevelsMenuOpen: false, levelsList: [] },
      });
    }
    lum.setState({ isRefreshing: false, properties: undefined });
    // Undo and redo are cleared only after the selection has been emptied.
    await lum.zemView.model.clearSelectionList();
    lum.zemView.camera.clearUndoRedo();
  }

  readonly handleToggleDocumentFabToolbar = () =>
    this.lum.setState({ fabToolBar: { isSheetsFabToolbarOpen: !this.lum.state.fabToolBar.isSheetsFabToolbarOpen } });

  /**
   * Setting and resetting home are both disabled while the home position is locked, and enabled
   * again together.
   */
  private readonly handleHomePositionLocked = (isLocked: boolean) =>
    this.lum.setState({ isResetHomeDisabled: isLocked, isSetHomeDisabled: isLocked });

  /**
   * Read from the props at each use, so it follows the host's latest list; a missing list counts
   * as empty.
   */
  private get hostCommands() {
    return this.lum.props.customCommands ?? [];
  }

  private takeSwitches(names: readonly SwitchName[]) {
    for (const name of names) this.commands[name].takeSwitch(this.lum.props[name]);
  }

  /** An empty path leaves the one that is known. */
  private takePaths() {
    const { fly, measure } = this.commands;
    const { crossHairPath, measureFontPath, measureIconPath } = this.lum.props;
    if (crossHairPath) fly.crossHairPath = crossHairPath;
    if (measureFontPath) measure.fontPath = measureFontPath;
    if (measureIconPath) measure.iconPath = measureIconPath;
  }

  private takeHostCommands() {
    const { eventManager } = this.lum.zemView;
    // Writes into the host's own command objects. The mark starts as true, so a command shows
    // until `offerFor` has judged it against a model.
    for (const command of this.hostCommands) Object.assign(command, { eventManager, isUXActive: true });
    this.showHostCommands();
  }

  private showHostCommands() {
    const toEntry = ({ commandId, commandText, commandIcon, callbackHandler }: HostCommand) =>
      new VisualizationCustomCommand(commandId, commandText, commandIcon, false, false, callbackHandler);
    this.lum.setState({ customCommands: this.hostCommands.filter(({ isUXActive }) => isUXActive).map(toEntry) });
  }
}

/**
 * Both the dimensions and the protocol must fit. For a drawing the accepted dimensions are ALL and
 * TWO_D, so a THREE_D command is turned down whatever its protocol. A command that names no
 * protocol counts as ALL.
 */
function suits(command: Pick<HostCommand, 'modelDimensions' | 'accessProtocol'>, model: LUMModelObject) {
  // Typed as plain numbers so that `includes` accepts whatever number a host has put in its
  // command.
  const dimensions: number[] = [
    ModelDimensions.ALL,
    isDrawing(model) ? ModelDimensions.TWO_D : ModelDimensions.THREE_D,
  ];
  const protocols = [AccessProtocol.ALL, model.accessProtocol];
  return (
    dimensions.includes(command.modelDimensions) && protocols.includes(command.accessProtocol || AccessProtocol.ALL)
  );
}
