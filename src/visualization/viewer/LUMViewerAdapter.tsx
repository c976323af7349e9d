import { Component, createRef } from 'react';
import { serviceFactory } from '@/core/services/serviceFactory';
import { defaultViewerProperties } from '@/core/stores/defaultViewerProperties';
import type { NamedValues } from '@/core/stores/VizStore';
import { haveSameContent } from '@/sdk';
import { LUM, LUM_ENUM, LUMMonikerConverter, type LUMSelectionChanged } from '.';
import type { LUMProps } from './component/LUMProps';
import { accessProtocolOf, createLUMModelObject, kindOf, sourceOf, viewerPropertiesOf } from './viewDescription';

const { AccessProtocol, ModelType } = LUM_ENUM;
const NO_MODELS: LUMProps['models'] = [];

export interface AdapterProps {
  /** The view description: the fields of the one model. */
  models?: NamedValues;
  modelProperties?: NamedValues;
  componentProperties?: NamedValues;
  isViewerLoaded?: boolean;
  onViewerLoaded?: () => void;
  onSelectionChanged?: (selection?: string) => void;
}

/** Shows a dialog's view description in the viewer, and tells the dialog the name of the selected part. */
export class LUMViewerAdapter extends Component<AdapterProps> {
  private readonly viewer = createRef<LUM>();
  private readonly monikerConverter = new LUMMonikerConverter();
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
        openFailed={tellOfFailure}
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
    return accessProtocolOf(this.view) === AccessProtocol.FILE;
  }

  /** A new list has the viewer fetch the model again and end its tools, and every tap draws the adapter anew. */
  private fileModels() {
    const { view } = this;
    if (!this.known || !haveSameContent(view, this.known.view))
      this.known = { view, models: [createLUMModelObject(view)] };
    return this.known.models;
  }

  private openWebModel() {
    if (!this.isFileView) void this.viewer.current?.OpenModel(createLUMModelObject(this.view), true);
  }

  private readonly handleOnViewerLoaded = () => {
    this.hasViewerLoaded = true;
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
    else if (accessProtocol === AccessProtocol.FILE)
      onSelectionChanged?.(this.monikerConverter.findMoniker(`${graphicId}`));
  };
}

const tellOfFailure = () => serviceFactory.notify.showError(serviceFactory.lang.dialog.errors.errorOpenDialogTitle);
