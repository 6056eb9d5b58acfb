/** A text that grows smaller where it has too little room: phones do that by themselves. */
// eslint-disable-next-line no-restricted-syntax
export { Text as FitText } from 'react-native';
