/*
 * Draws the tree of texts, fields and boxes in `window.drawn` with plain React Native components,
 * once on mounting and again at each press of Draw. Nothing watches `window.drawn`, so a newly
 * assigned list shows only after a press.
 */
import { useReducer } from 'react'
import { createRoot } from 'react-dom/client'
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native'

/** A text, or an element with what it holds. */
type Drawn = string | { isField: boolean; children: Drawn[] }

declare global {
  interface Window {
    /** What the wallet drew, to be drawn here by the library alone. */
    drawn: Drawn[]
  }
}

/**
 * Keys are positions, so a redraw reuses what stood at the same place. Only after an empty list is
 * everything built anew.
 */
const draw = (elements: Drawn[]) =>
  elements.map((element, at) => {
    if (typeof element === 'string') return <Text key={at}>{element}</Text>
    if (element.isField) return <TextInput key={at} style={styles.field} />
    return (
      <View key={at} style={styles.box}>
        {draw(element.children)}
      </View>
    )
  })

function Page() {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  return (
    <View>
      <Pressable role="button" onPress={redraw}>
        <Text>Draw</Text>
      </Pressable>
      {draw(window.drawn)}
    </View>
  )
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 1 },
  field: { padding: 8, fontSize: 16 },
})

const root = document.getElementById('root')
if (root) createRoot(root).render(<Page />)
