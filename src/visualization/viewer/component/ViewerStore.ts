import { action, makeObservable, observable } from 'mobx';
import type { View3D } from '@/device/view3d/types';
import type { Layer, VisualizationCustomCommand, VisualizationSettings } from '@/visualization/controls';
import { type EnumValue, LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import type { LUMPropertyObject } from '@/visualization/viewer/models/LUMPropertyObject';
import { ModelHandler } from '@/visualization/viewer/models/ModelHandler';
import type { LUMProps } from './LUMProps';

type Projection = EnumValue<'CameraProjection'>;

/** Every write holds one flag alone, which closes the other bars. */
interface FabToolBars {
  isClippingFabToolbarOpen?: boolean;
  isMeasuringFabToolbarOpen?: boolean;
  isSheetsFabToolbarOpen?: boolean;
}

const initialState = {
  height: 1,
  width: 1,
  /** Shows the progress bar. */
  isRefreshing: false,
  /** The display names. */
  models: [] as string[],
  properties: undefined as LUMPropertyObject | undefined,
  customCommands: [] as VisualizationCustomCommand[],

  isMainMenuOpen: false,
  isModelsMenuOpen: false,
  isSettingsMenuOpen: false,
  settings: {} as VisualizationSettings,
  backgroundDataPath: '',

  currentCameraProjection: LUM_ENUM.CameraProjection.PERSPECTIVE as Projection,
  /** What "Home" leads to. */
  homeStateCameraProjection: LUM_ENUM.CameraProjection.PERSPECTIVE as Projection,
  /** What "Reset Home" leads to. */
  defaultHomeStateCameraProjection: LUM_ENUM.CameraProjection.PERSPECTIVE as Projection,
  isSetHomeDisabled: false,
  isResetHomeDisabled: false,
  isUndoDisabled: true,
  isRedoDisabled: true,

  fabToolBar: {} as FabToolBars,
  isClipSelected: false,
  isInClippingMode: false,
  isFlySelected: false,
  isIsolateSelected: false,
  isIsolateDisabled: true,
  isMeasureSelected: false,
  isInMeasureMode: false,
  isMeasurementHiddenActive: false,
  isMeasurentPlacementActive: false,

  isDocumentFabToolbarExpanded: false,
  isSheetsMenuOpen: false,
  sheetsList: [] as string[],
  selectedSheet: '',
  levels: { isLevelsMenuOpen: false, levelsList: [] as Layer[] },
};

export type ViewerState = typeof initialState;

/**
 * What the parts of one viewer share. Unlike a component's state, this one is the latest as soon as it is written:
 * the 3D view reports many things in one turn.
 */
export class ViewerStore {
  state = initialState;
  /** The 3D view has a surface to draw on. */
  viewCreated = false;
  /** The models that were opened last; none before the first opening. */
  currentModel?: LUMModelObject[];
  /** These two are there from the mount on. */
  zemView!: View3D;
  modelHandler!: ModelHandler;

  constructor(private readonly component: { readonly props: LUMProps }) {
    makeObservable(this, { state: observable.ref, viewCreated: observable, setState: action, setViewCreated: action });
  }

  get props() {
    return this.component.props;
  }

  get hasOpenModel() {
    return Boolean(this.currentModel?.length);
  }

  attach(view: View3D) {
    this.zemView = view;
    this.modelHandler = new ModelHandler(view, this.props.accessTokens);
  }

  setState(change: Partial<ViewerState>) {
    this.state = { ...this.state, ...change };
  }

  setViewCreated() {
    this.viewCreated = true;
  }
}
