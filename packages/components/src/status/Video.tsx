/*
 * Draws an HTML video element: the box settings become a class, and the other props become
 * attributes of the element.
 */
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'

/**
 * The values go straight into CSS `object-fit`, which is why `STRETCH` is `fill`.
 */
export enum EVideoResizeMode {
  NONE = 'none',
  CONTAIN = 'contain',
  COVER = 'cover',
  STRETCH = 'fill',
}

type VideoProps = BoxSettings & {
  source: string | { uri: string }
  muted?: boolean
  autoPlay?: boolean
  repeat?: boolean
  controls?: boolean
  resizeMode?: EVideoResizeMode
  onEnd?: () => void
  testID?: string
}

const styleOf = createStyler('display:block;')

export function Video({
  source,
  muted = false,
  autoPlay = false,
  repeat = false,
  controls = false,
  resizeMode = EVideoResizeMode.CONTAIN,
  onEnd,
  testID,
  ...settings
}: VideoProps) {
  // Browsers commonly block autoplay with sound, so `autoPlay` usually needs `muted` too.
  // `playsInline` lets phones play the video within the page.
  return (
    <video
      className={styleOf(settings).box}
      style={{ objectFit: resizeMode }}
      src={typeof source === 'string' ? source : source.uri}
      muted={muted}
      autoPlay={autoPlay}
      loop={repeat}
      controls={controls}
      playsInline
      onEnded={onEnd}
      data-testid={testID}
    />
  )
}
