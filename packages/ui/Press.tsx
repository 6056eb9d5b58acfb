/**
 * The component that every button is made of. `Press.web.tsx` repairs what browsers do differently.
 */
export { Pressable as Press } from 'react-native';
