/*
 * `refreshing` stays false, so the native spinner is not held open.
 */
import { RefreshControl } from 'react-native';
import type { PullToRefreshControl } from './types';

export const PullToRefresh: PullToRefreshControl = (props) => <RefreshControl {...props} refreshing={false} />;
