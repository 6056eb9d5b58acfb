/** What a button is made of. */
export { Pressable as Press } from 'react-native';
