import { Component, createRef } from 'react';
import { serviceFactory } from '@/core/services/serviceFactory';
import { defaultViewerProperties } from '@/core/stores/defaultViewerProperties';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { NamedValues } from '@/core/stores/VizStore';
import { Notice } from '@/device/library/Notice';
import { surface } from '@/device/view3d/surface';
import { haveSameContent } from '@/sdk';
import { LUM, LUM_ENUM, LUMMonikerConverter, type LUMSelectionChanged } from '.';
import type { LUMProps } from './component/LUMProps';
import { accessTokensOf, consentsOf, keptViewOf } from './keptForLater';
import { createLUMModelObject, kindOf, sourceOf, viewerPropertiesOf } from './viewDescription';

const { AccessProtocol, ModelType } = LUM_ENUM;
const NO_MODELS: LUMProps['models'] = [];

type FailureReason = Parameters<Required<LUMProps>['openFailed']>[0];

interface AdapterState {
  /** Why a model does not show, which is said in the viewer's place until the description names another. */
  failure?: { reason: FailureReason; source: unknown[] };
}

export interface AdapterProps {
  /** For as long as this dialog is open, a user who comes back finds the model as it was left. */
  dialogStore?: DialogStore;
  /** The view description: the fields of the one model. */
  models?: NamedValues;
  modelProperties?: NamedValues;
  componentProperties?: NamedValues;
  /** The description is a record's. It names no server at which the user signs in unasked. */
  isLegacyImpl?: boolean;
  isViewerLoaded?: boolean;
  onViewerLoaded?: () => void;
  onSelectionChanged?: (selection?: string) => void;
}

/** Shows a dialog's view description in the viewer, and tells the dialog the name of the selected part. */
export class LUMViewerAdapter extends Component<AdapterProps, AdapterState> {
  override state: AdapterState = {};
  private readonly viewer = createRef<LUM>();
  private readonly monikerConverter = new LUMMonikerConverter();
  private readonly keptView = this.props.dialogStore && keptViewOf(this.props.dialogStore);
  private readonly accessTokens = this.props.dialogStore && accessTokensOf(this.props.dialogStore.sessionStore);
  private readonly consents = this.props.dialogStore ? consentsOf(this.props.dialogStore.sessionStore) : new Map();
  /** The dialog's own mark may be that of an earlier visit. */
  private hasViewerLoaded = false;
  private known?: { view: NamedValues; models: LUMProps['models'] };

  componentDidUpdate({ models = {} }: AdapterProps) {
    if (this.hasViewerLoaded && !haveSameContent(sourceOf(models), sourceOf(this.view))) this.openWebModel();
  }

  componentWillUnmount() {
    this.monikerConverter.closeBinFile();
  }

  render() {
    const { isViewerLoaded, modelProperties, componentProperties } = this.props;
    const { failure } = this.state;
    if (!surface.canBeDrawnOn()) return <Notice text={serviceFactory.lang.viz.noWebGL} />;
    if (failure && haveSameContent(failure.source, sourceOf(this.view)))
      return <Notice text={serviceFactory.lang.viz.notShown[failure.reason]} />;
    const defaults = this.getDefaultComponentProperties();
    return (
      <LUM
        ref={this.viewer}
        {...(isViewerLoaded && { ...viewerPropertiesOf(modelProperties, componentProperties), ...defaults })}
        // The viewer reads these when it sets itself up, which is before it counts as loaded.
        defaultSettings={defaults.defaultSettings}
        models={isViewerLoaded && this.isFileView ? this.fileModels() : NO_MODELS}
        viewerLoaded={this.handleOnViewerLoaded}
        modelOpened={this.loadFileMonikerConverter}
        openFailed={this.showFailure}
        refreshFailed={tellOfFailure}
        keptView={this.keptView}
        accessTokens={this.accessTokens}
        selectionChanged={this.handleSelectionChanged}
      />
    );
  }

  getDefaultComponentProperties() {
    return defaultViewerProperties();
  }

  private get view() {
    return this.props.models ?? {};
  }

  private get isFileView() {
    return kindOf(this.view).accessProtocol === AccessProtocol.FILE;
  }

  /** A new list has the viewer fetch the model again and end its tools, and every tap draws the adapter anew. */
  private fileModels() {
    const { view } = this;
    if (!this.known || !haveSameContent(view, this.known.view))
      this.known = { view, models: [createLUMModelObject(view)] };
    return this.known.models;
  }

  private readonly showFailure = (reason: FailureReason) => {
    this.hasViewerLoaded = false;
    this.setState({ failure: { reason, source: sourceOf(this.view) } });
  };

  private openWebModel() {
    if (this.isFileView) return;
    const consents = this.props.isLegacyImpl ? this.consents : undefined;
    void this.viewer.current?.OpenModel(createLUMModelObject(this.view, consents), true);
  }

  private readonly handleOnViewerLoaded = () => {
    this.hasViewerLoaded = true;
    this.setState({ failure: undefined });
    this.openWebModel();
    this.props.onViewerLoaded?.();
  };

  private readonly loadFileMonikerConverter = ({ url }: { url: string }) => {
    if (this.isFileView) this.monikerConverter.openBinFile(url);
  };

  /** A part of a prepared 3D model has no name that the dialog knows. */
  private readonly handleSelectionChanged = ({ graphicId, isSelected, extraData }: LUMSelectionChanged) => {
    const { onSelectionChanged } = this.props;
    const { modelType, accessProtocol } = kindOf(this.view);
    const isWebDrawing = modelType === ModelType.EDGES && accessProtocol === AccessProtocol.WEB_API;
    if (graphicId === -1 || !isSelected || !(this.isFileView || isWebDrawing)) onSelectionChanged?.(undefined);
    else if (isWebDrawing) onSelectionChanged?.(extraData?.oidPath.split('|')[0] ?? '');
    else onSelectionChanged?.(this.monikerConverter.findMoniker(`${graphicId}`));
  };
}

const tellOfFailure = () => serviceFactory.notify.showError(serviceFactory.lang.dialog.errors.errorOpenDialogTitle);
