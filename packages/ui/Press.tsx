/** The component that every button is made of. Its twin repairs what browsers do differently. */
export { Pressable as Press } from 'react-native';
