import { registerRootComponent } from 'expo';
import { createElement } from 'react';
import { Pressable } from 'react-native';

const button = createElement(Pressable, { role: 'button', style: { width: 200, height: 60 } });

registerRootComponent(() => button);
