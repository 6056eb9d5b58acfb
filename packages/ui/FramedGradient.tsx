import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

type FramedGradientProps = Pick<
  LinearGradientProps,
  'colors' | 'locations' | 'start' | 'end' | 'style' | 'children'
>;

/**
 * A gradient within a wide border. With a `LinearGradient` alone, phones would leave gaps in the
 * corners: it lies within the border, but would be as round as the border's outer edge.
 */
export function FramedGradient({ style, children, ...gradient }: FramedGradientProps) {
  const { borderRadius, borderWidth } = StyleSheet.flatten(style) ?? {};
  const inner = Math.max(0, Number(borderRadius ?? 0) - (borderWidth ?? 0));
  return (
    <View style={style}>
      <LinearGradient {...gradient} style={[StyleSheet.absoluteFill, { borderRadius: inner }]} />
      {children}
    </View>
  );
}
