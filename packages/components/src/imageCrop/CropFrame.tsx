/*
 * Shows the part of a picture that a view describes, and turns dragging, pinching and the slider
 * into new views. The view belongs to the caller: each gesture calls onChange, and the next render
 * places the picture by what cropOf makes of the new view. Only the fingers that are down are kept
 * here, in a ref, as their positions need no render.
 */
import { useRef, type PointerEvent } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { SegmentSlider } from '../controls/SegmentSlider'
import { YStack } from '../primitives/stacks'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'
import { cropOf, type CropView, type Size } from './cropOf'

type CropFrameProps = {
  uri: string
  picture: Size
  frame: Size
  view: CropView
  onChange: (view: CropView) => void
}

/**
 * Upper limit for pinching and for the slider, which counts in percent: 100 to 400.
 */
const mostZoom = 4
const styleOf = createStyler('position:relative;overflow:hidden;touch-action:none;cursor:move;')
const look: BoxSettings = {
  alignSelf: 'center',
  borderRadius: '$3',
  borderWidth: 1,
  borderStyle: 'solid',
  borderColor: '$border',
}

/** A picture that is moved and pinched under a frame. */
export function CropFrame({ uri, picture, frame, view, onChange }: CropFrameProps) {
  const intl = useIntl()
  const fingers = useRef(new Map<number, { x: number; y: number }>())
  const crop = cropOf({ view, picture, frame })
  const aspectRatio = frame.width / frame.height
  const spread = () => {
    const [a, b] = fingers.current.values()
    return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0
  }

  // Fingers are known from press to release, so a mouse that passes over without a pressed button
  // changes nothing.
  const move = (event: PointerEvent) => {
    const last = fingers.current.get(event.pointerId)
    if (!last) return
    // The distance is measured before and after the one finger's new position is stored, as each
    // event moves a single pointer.
    const before = spread()
    fingers.current.set(event.pointerId, { x: event.clientX, y: event.clientY })
    const after = spread()
    const { width, height } = event.currentTarget.getBoundingClientRect()
    // Where the picture has ended, the finger's way doesn't add up.
    const middle = { x: crop.left + crop.width / 2, y: crop.top + crop.height / 2 }
    // The way on the screen is scaled to the picture's pixels and subtracted, since the view moves
    // against the finger. With a picture 1000 wide, a crop of 500 and a frame 250 wide on the
    // screen, 50 to the right is 100 in the picture, so x falls by 0.1. Fingers going from 100 to
    // 150 apart turn zoom 1 into 1.5.
    onChange({
      x: (middle.x - ((event.clientX - last.x) / width) * crop.width) / picture.width,
      y: (middle.y - ((event.clientY - last.y) / height) * crop.height) / picture.height,
      zoom: before ? Math.min(Math.max((view.zoom * after) / before, 1), mostZoom) : view.zoom,
    })
  }
  const release = (event: PointerEvent) => fingers.current.delete(event.pointerId)

  return (
    <YStack gap="$4">
      <div
        className={styleOf(look).box}
        style={{ aspectRatio, width: `min(100%, ${50 * aspectRatio}vh)` }}
        onPointerDown={(event) => {
          // With the capture, moves and the release still arrive here when the finger leaves the
          // frame, so no finger stays behind in the map.
          event.currentTarget.setPointerCapture(event.pointerId)
          fingers.current.set(event.pointerId, { x: event.clientX, y: event.clientY })
        }}
        onPointerMove={move}
        onPointerUp={release}
        onPointerCancel={release}
      >
        <img
          src={uri}
          alt=""
          draggable={false}
          style={{
            position: 'absolute',
            width: `${(picture.width / crop.width) * 100}%`,
            height: `${(picture.height / crop.height) * 100}%`,
            left: `${(-crop.left / crop.width) * 100}%`,
            top: `${(-crop.top / crop.height) * 100}%`,
          }}
        />
      </div>
      <SegmentSlider
        aria-label={intl.formatMessage({ id: ETranslations.global_zoom })}
        min={100}
        max={mostZoom * 100}
        value={Math.round(view.zoom * 100)}
        onChange={(zoom) => onChange({ ...view, zoom: zoom / 100 })}
      />
    </YStack>
  )
}
