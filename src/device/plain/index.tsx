import { Text, View } from 'react-native';
import type { Plain } from './types';

export const plain: Plain = { View, Text, stack: {}, layer: {}, sealed: {} };
