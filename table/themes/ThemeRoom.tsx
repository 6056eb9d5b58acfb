import { LinearGradient } from 'expo-linear-gradient';
import { createContext, memo, useContext } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { themeImages } from './art';
import { useTableTheme } from './ThemeProvider';

/**
 * The width of the window, around a table that fills it. Elsewhere the room is a little wider than
 * the table.
 */
export const RoomWidthContext = createContext<number | undefined>(undefined);

/** The picture of a room behind the table, darkened so that text on it can be read. */
export const ThemeRoom = memo(function ThemeRoom() {
  const { image, base, scrim } = useTableTheme().room;
  const width = useContext(RoomWidthContext);
  return (
    <View
      aria-hidden
      // In a browser, this name leaves the page no free space for a scroll bar.
      id={width === undefined ? undefined : 'table-room'}
      style={styles.middle}
    >
      <View style={[styles.room, { width: width ?? '100%', backgroundColor: base }]}>
        <Image resizeMode="cover" source={themeImages[image]} style={styles.picture} />
        <View style={[StyleSheet.absoluteFill, { backgroundColor: base, opacity: scrim }]} />
        <LinearGradient
          colors={[`${base}D9`, `${base}00`, `${base}00`, `${base}E6`]}
          locations={[0, 0.16, 0.6, 0.86]}
          style={StyleSheet.absoluteFill}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  middle: {
    position: 'absolute',
    top: -4,
    bottom: -4,
    left: -8,
    right: -8,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  room: { flex: 1, overflow: 'hidden' },
  picture: { position: 'absolute', width: '100%', height: '100%' },
});
