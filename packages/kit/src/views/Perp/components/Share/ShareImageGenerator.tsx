import { useImperativeHandle, useRef, type Ref } from 'react'
import { platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { ShareCardProps } from './ShareCard'
import { ShareContentRenderer } from './ShareContentRenderer'

export type ShareImageGeneratorHandle = {
  /** As a data address; empty when no picture could be made. */
  generate: () => Promise<string>
}

/** Draws the card at its full size where nobody sees it, to take its picture. */
export function ShareImageGenerator({
  ref,
  ...card
}: ShareCardProps & { ref?: Ref<ShareImageGeneratorHandle> }) {
  const frame = useRef<HTMLDivElement>(null)
  useImperativeHandle(ref, () => ({
    generate: async () => {
      if (!frame.current) return ''
      try {
        const picture = await platform.viewCapture.capture({ view: frame.current })
        return `data:image/png;base64,${bytesHelpers.bytesToText(picture, 'base64')}`
      } catch {
        return ''
      }
    },
  }))
  return (
    <div
      aria-hidden
      style={{ position: 'absolute', left: -9999, top: -9999, opacity: 0, pointerEvents: 'none' }}
    >
      <div ref={frame}>
        <ShareContentRenderer {...card} scale={1} />
      </div>
    </div>
  )
}
