/** A text that becomes smaller if it has too little space, which phones do by themselves. */
export { Text as FitText } from 'react-native';
