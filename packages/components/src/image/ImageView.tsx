import { useCallback, useState, type ReactNode } from 'react'
import { platform } from '@platform/index'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { SizeValue } from '../style/settings'
import { ImageContext } from './ImageContext'
import { useSourceKey, type ImageSource } from './imageSource'
import { useResetError } from './useResetError'

export type ImageProps = Omit<StackProps, 'children'> & {
  source?: ImageSource
  /** In place of `source`. */
  src?: string | null
  /** Width and height in one. */
  size?: SizeValue
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center'
  /** Shown where there is no picture, as a rule an `Image.Fallback`. */
  fallback?: ReactNode
  /** An `Image.Fallback`, `Image.Loading` or `Image.Skeleton`. */
  children?: ReactNode
  onLoad?: () => void
  onError?: () => void
}

const fits = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } as const

/** Each takes four bytes once it is drawn: a file of a few kilobytes could fill a phone’s memory. */
const mostPixels = 40_000_000

export function ImageView(props: ImageProps) {
  const { source, src, size, resizeMode = 'cover', fallback, children, onLoad, onError, ...settings } = props
  const uri = useSourceKey(source ?? src)
  const [hasError, setHasError] = useState(false)
  const [loadedUri, setLoadedUri] = useState<string>()
  useResetError(uri, hasError, setHasError)
  const show = useCallback(
    (image: HTMLImageElement | null) =>
      image && uri ? platform.images.show({ image, address: uri }) : undefined,
    [uri],
  )
  const failed = !uri || hasError
  const loading = !failed && loadedUri !== uri
  const fail = () => {
    setHasError(true)
    onError?.()
  }

  return (
    <Stack width={size} height={size} flexShrink={0} overflow="hidden" {...settings}>
      {!failed && (
        <img
          key={uri}
          ref={show}
          alt={settings['aria-label'] ?? ''}
          draggable={false}
          decoding="async"
          referrerPolicy="no-referrer"
          style={{
            position: 'absolute',
            width: '100%',
            height: '100%',
            objectFit: fits[resizeMode],
            // What isn't seen isn't drawn, until its size is known.
            clipPath: 'inset(100%)',
          }}
          onLoad={({ currentTarget: { naturalWidth, naturalHeight, style } }) => {
            if (naturalWidth * naturalHeight > mostPixels) {
              fail()
              return
            }
            style.clipPath = 'none'
            // Only the parts inside care: a row's plain picture isn't rendered twice.
            if (children) setLoadedUri(uri)
            onLoad?.()
          }}
          onError={fail}
        />
      )}
      <ImageContext value={{ loading, failed }}>
        {failed && fallback}
        {children}
      </ImageContext>
    </Stack>
  )
}
