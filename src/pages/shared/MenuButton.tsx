import { observer } from 'mobx-react-lite';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { getHeaderStyles } from './getHeaderStyles';

export const MenuButton = observer(function MenuButton({ onMenuPress }: { onMenuPress?: () => void }) {
  return <ThemedButton iconCls="menu" contextStyles={getHeaderStyles().drawerButton} onPress={() => onMenuPress?.()} />;
});
