import { platform } from '@platform/index'
import { isEmptyResolvedSource, resolveSource, type ImageSource } from './imageSource'

export type LoadedImage = { uri: string; width?: number; height?: number }

/** The browser keeps what it has loaded, also on its disk. */
export async function loadImage({ uri }: { uri?: string | null }): Promise<LoadedImage | undefined> {
  if (!uri) return undefined
  const picture = document.createElement('img')
  picture.referrerPolicy = 'no-referrer'
  const end = platform.images.show({ image: picture, address: uri })
  try {
    await new Promise((resolve, reject) => {
      picture.addEventListener('load', resolve)
      picture.addEventListener('error', () => reject(new Error('The picture could not be loaded')))
    })
  } finally {
    end()
  }
  return { uri, width: picture.naturalWidth, height: picture.naturalHeight }
}

/** Loads pictures ahead of their use. One that can't be loaded shows its fallback when its time comes. */
export async function preloadImages(sources: readonly ImageSource[]): Promise<void> {
  const wanted = sources.map(resolveSource).filter((source) => !isEmptyResolvedSource(source))
  await Promise.allSettled(wanted.map((source = {}) => loadImage(source)))
}

export const preloadImage = (source: ImageSource): Promise<void> => preloadImages([source])
