/*
 * Turns a text into a QR code drawn as one SVG path, or into a message where that fails. The text
 * goes through the matrix and the path builder, and the result is kept between renders.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { SizableText } from '../primitives/SizableText'
import { generateMatrix } from './generateMatrix'
import { transformMatrixIntoPath } from './transformMatrixIntoPath'

export type BasicQRCodeProps = { value: string; size: number; 'aria-label'?: string }

/** Long texts do with less correction, which leaves them larger modules; the longest fit only so. */
const correctionOf = (text: string) => (text.length > 300 ? 'L' : 'M')

function drawCode(value: string, size: number) {
  try {
    // A text of 300 characters gets level `M`, one of 301 gets `L`.
    return transformMatrixIntoPath(generateMatrix(value, correctionOf(value)), size)
  } catch {
    // A text over the capacity makes the encoder throw. Other errors from the two steps end here
    // too and lead to the same message.
    return undefined
  }
}

export function BasicQRCode({ value, size, 'aria-label': label }: BasicQRCodeProps) {
  const intl = useIntl()
  const drawing = useMemo(() => drawCode(value, size), [value, size])
  if (!drawing) {
    return (
      <SizableText px="$4" textAlign="center" color="$textSubdued">
        {intl.formatMessage({ id: ETranslations.global_qr_code_too_long })}
      </SizableText>
    )
  }
  // The modules are strokes, not filled shapes, so the stroke's width has to come from the same
  // drawing as the path. The view box keeps both in units of `size`, even where the picture is
  // narrower.
  return (
    <svg
      viewBox={`0 0 ${size} ${size}`}
      width={size}
      // A code that is cut off at 200% zoom can't be scanned.
      style={{ maxWidth: '100%', aspectRatio: 1 }}
      role="img"
      aria-label={label ?? intl.formatMessage({ id: ETranslations.global_qr_code })}
    >
      <path
        d={drawing.path}
        fill="none"
        stroke="var(--text)"
        strokeWidth={drawing.cellSize}
        shapeRendering="crispEdges"
      />
    </svg>
  )
}
