/*
 * Draws one static, centred page: a lettered mark, a heading and a line of text. Layout comes from
 * the style sheet at the end, which never changes, while the colours that depend on the colour
 * scheme are laid over it inline at each render.
 */
import { StyleSheet, Text, useColorScheme, View } from 'react-native'

/** Shown until the app's own screens take over. */
export function FirstScreen() {
  // Only the exact value 'dark' picks the dark colours, so an unknown scheme is drawn light.
  const dark = useColorScheme() === 'dark'
  const ink = { color: dark ? '#f5f5f5' : '#171717' }
  return (
    <View style={[styles.page, { backgroundColor: dark ? '#0f0f0f' : '#ffffff' }]}>
      <View style={styles.mark}>
        <Text style={styles.letter}>K</Text>
      </View>
      <Text role="heading" style={[styles.title, ink]}>
        Kelvra
      </Text>
      <Text style={[styles.line, { color: dark ? '#a3a3a3' : '#636363' }]}>
        Your keys, your coins, on your phone.
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 12 },
  mark: {
    width: 72,
    height: 72,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#1f6f5c',
    marginBottom: 8,
  },
  letter: { color: '#ffffff', fontSize: 36, fontWeight: '700' },
  title: { fontSize: 28, fontWeight: '600' },
  line: { fontSize: 16 },
})
