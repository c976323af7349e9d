/*
 * Lists the layers in a modal box as rows with checks, beneath one row that stands for them all.
 * The checks come from the layers given, and a toggle just tells the owner, which has to pass a
 * new list.
 */
import { ScrollView } from 'react-native';
import type { Layer } from '../../types';
import { ModalBox, Toolbar, type ModalBoxProps } from '../ModalBox';
import { MenuRow } from './MenuRow';

interface Props extends ModalBoxProps {
  layersText?: string;
  allLayersText?: string;
  layersList?: readonly Layer[];
  onLayerToggle?: (layer: Layer) => void;
  /** Gets the first row's check as it stands. */
  onAllLayersToggle?: (areAllSelected: boolean) => void;
  onClose?: () => void;
}

export function VisualizationLayersMenu({
  layersText,
  allLayersText,
  layersList = [],
  onLayerToggle,
  onAllLayersToggle,
  onClose,
  ...modal
}: Props) {
  // One unselected layer clears the first row's check. An empty list counts as all selected, since
  // `every` is true when there is nothing to test.
  const areAllSelected = layersList.every((layer) => layer.isSelected);
  // Rows are keyed by place, so layers with equal names do not clash.
  return (
    <ModalBox {...modal} titleText={layersText} onCancel={onClose}>
      <Toolbar title={layersText} hideCloseButton onBackButtonClick={onClose} />
      <ScrollView>
        <MenuRow
          isMultiselectActive
          text={allLayersText}
          isSelected={areAllSelected}
          onToggle={() => onAllLayersToggle?.(areAllSelected)}
        />
        {layersList.map((layer, place) => (
          <MenuRow
            key={place}
            isMultiselectActive
            text={layer.name}
            isSelected={layer.isSelected}
            onToggle={() => onLayerToggle?.(layer)}
          />
        ))}
      </ScrollView>
    </ModalBox>
  );
}
