/*
 * Fills a list menu with one group of model names, marks the selected one and passes the owner's
 * `onSelect` to the rows; it keeps no state itself.
 */
import { memo } from 'react';
import { ListMenu, type ListMenuProps } from './ListMenu';
import { NameRows } from './MenuRow';

interface Props extends ListMenuProps {
  models?: readonly string[];
  selectedModel?: string;
  onSelect?: (name: string) => void;
}

export const VisualizationModelsMenu = memo(function VisualizationModelsMenu({
  models = [],
  selectedModel,
  onSelect,
  ...menu
}: Props) {
  return (
    <ListMenu {...menu}>
      <NameRows names={models} selectedName={selectedModel} onSelect={onSelect} />
    </ListMenu>
  );
});
