import { Modal } from 'react-native';
import type { SystemWindowComponent } from './types';

export const SystemWindow: SystemWindowComponent = (props) => <Modal {...props} visible />;
