/*
 * Gives the caller a picture for a source, and tells it of success or failure. An address that
 * isn't http is returned from the render itself, while others are loaded in the effect and kept in
 * state. Raising the fetch counter runs the effect again, also for an address that needed no
 * loading before.
 */
import { useEffect, useEffectEvent, useState, type DependencyList } from 'react'
import { isHttpUri } from '@shared/images/dataUris'
import { useSourceKey, type ImageSource } from './imageSource'
import { loadImage, type LoadedImage } from './loadImage'

type UseImageOptions = {
  onSuccess?: (image: LoadedImage) => void
  onError?: (error: unknown, retry: () => void) => void
}

/** Loads a picture for callers that draw it themselves. Files and inline data are there at once. */
export function useImage(
  source: ImageSource,
  options: UseImageOptions = {},
  extraDependencies: DependencyList = [],
) {
  const uri = useSourceKey(source) || undefined
  const immediate = uri && !isHttpUri(uri) ? { uri } : undefined
  const [loaded, setLoaded] = useState<LoadedImage>()
  const [fetches, setFetches] = useState(0)
  // Reads the latest callbacks, so new functions in a render don't start another load.
  const tell = useEffectEvent((result: { image: LoadedImage } | { error: unknown; retry: () => void }) =>
    'image' in result ? options.onSuccess?.(result.image) : options.onError?.(result.error, result.retry),
  )
  const needsLoading = fetches > 0 || !immediate

  useEffect(() => {
    if (!uri || !needsLoading) return undefined
    let isMounted = true
    const load = async () => {
      try {
        const image = await loadImage({ uri })
        if (!isMounted || !image) return
        setLoaded(image)
        tell({ image })
      } catch (error) {
        if (!isMounted) return
        setLoaded(undefined)
        tell({ error, retry: () => void load() })
      }
    }
    void load()
    return () => {
      isMounted = false
    }
    // oxlint-disable-next-line react/exhaustive-deps -- the last ones are the caller's
  }, [uri, needsLoading, fetches, ...extraDependencies])

  // After a change of address the state still holds the picture before it, which must not be
  // returned for the new one.
  const own = loaded?.uri === uri ? loaded : undefined
  return {
    image: (fetches > 0 && own) || immediate || own,
    reFetchImage: () => setFetches((count) => count + 1),
  }
}
