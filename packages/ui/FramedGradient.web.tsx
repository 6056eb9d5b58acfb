/** A gradient within a border, whose corners browsers fill by themselves. */
export { LinearGradient as FramedGradient } from 'expo-linear-gradient';
