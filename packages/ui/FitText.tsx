/** A text that grows smaller where it has too little room: phones do that by themselves. */
export { Text as FitText } from 'react-native';
