import { useEffect, useState } from 'react'
import { Appearance } from 'react-native'

/** The phone's own theme. Some systems switch to and fro while the app goes to the background: only the last counts. */
export function useSystemColorScheme(delayMs = 500) {
  const [colorScheme, setColorScheme] = useState(() => Appearance.getColorScheme())
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const subscription = Appearance.addChangeListener((change) => {
      clearTimeout(timer)
      timer = setTimeout(() => setColorScheme(change.colorScheme), delayMs)
    })
    return () => {
      clearTimeout(timer)
      subscription.remove()
    }
  }, [delayMs])
  return colorScheme
}
