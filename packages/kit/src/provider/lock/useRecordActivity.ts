import { useEffect } from 'react'
import { noteActivity } from './noteActivity'

const inputs = ['pointerdown', 'keydown']

const record = () => void noteActivity()

/** Each input of the user puts off the time at which the app locks. */
export function useRecordActivity(): void {
  useEffect(() => {
    // Captured, since many handlers keep an event to themselves.
    for (const input of inputs) window.addEventListener(input, record, { capture: true })
    return () => {
      for (const input of inputs) window.removeEventListener(input, record, { capture: true })
    }
  }, [])
}
