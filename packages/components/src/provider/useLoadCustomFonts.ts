/*
 * Loads the monospaced fonts once for the whole page and tells each caller whether they are there.
 * All callers share one promise, kept at module level.
 */
import { useEffect, useState } from 'react'
import medium from './fonts/GeistMono-Medium.woff2'
import regular from './fonts/GeistMono-Regular.woff2'

type FontState = { loaded: boolean; error?: unknown }

const files = { 'GeistMono-Medium': medium, 'GeistMono-Regular': regular }

let loading: Promise<FontState> | undefined

/** The system's fonts stand in until these are there, and for good where they can't be loaded. */
async function loadFonts(): Promise<FontState> {
  try {
    const faces = Object.entries(files).map(([family, url]) => new FontFace(family, `url("${url}")`))
    // Both files have to load before either is added, so a failure of one leaves out both.
    for (const face of await Promise.all(faces.map((face) => face.load()))) document.fonts.add(face)
    return { loaded: true }
  } catch (error) {
    // The failure becomes a normal result: the shared promise never rejects, and later callers get
    // the same answer without another attempt.
    return { loaded: false, error }
  }
}

export function useLoadCustomFonts(): FontState {
  const [state, setState] = useState<FontState>({ loaded: false })
  useEffect(() => {
    loading ??= loadFonts()
    void loading.then(setState)
  }, [])
  return state
}
