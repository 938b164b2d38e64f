import { useRef, useState } from 'react'
import { shuffle } from '@kit/components/RecoveryPhrase/shuffle'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { findWords } from './phraseWords'

/** The words that may be meant by the beginning of one. */
export function useSearchWords() {
  const [suggestions, updateSuggestions] = useState<readonly string[]>([])
  const searched = useRef(new Map<string, readonly string[]>())
  useForgetAtLock(() => {
    searched.current.clear()
    updateSuggestions([])
  })

  const fetchSuggestions = (prefix: string): readonly string[] => {
    if (!prefix) return []
    const known = searched.current.get(prefix)
    const matches = known ?? findWords(prefix)
    // From the second time on they stand elsewhere, so that the place of a tap tells less of the word.
    if (!known) searched.current.set(prefix, shuffle(matches))
    updateSuggestions(matches)
    return matches
  }
  return { suggestions, updateSuggestions, fetchSuggestions }
}
