/*
 * Draws the kit's row again with React Native's own View and Text, as the baseline that the kit's
 * time is divided by.
 */
import { StyleSheet, Text, View } from 'react-native'

/** The same row of the same six elements, without the kit. */
export function PlainRow({ at }: { at: number }) {
  return (
    <View style={styles.row}>
      <View style={styles.icon} />
      <View style={styles.texts}>
        <Text style={styles.title}>Token {at}</Text>
        <Text style={styles.line}>Network</Text>
      </View>
      <Text style={[styles.title, styles.figures]}>{at}.25</Text>
    </View>
  )
}

/**
 * Colours and sizes are fixed values, made once when the module loads, so mounting a row looks up
 * no theme. The icon is a coloured box of 32 by 32, not a drawing.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    gap: 12,
    backgroundColor: '#ffffff',
  },
  icon: { width: 32, height: 32, backgroundColor: '#68766f' },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 24, fontWeight: '500', color: '#16201c' },
  line: { fontSize: 14, lineHeight: 20, color: '#5a6862' },
  figures: { fontVariant: ['tabular-nums'] },
})
