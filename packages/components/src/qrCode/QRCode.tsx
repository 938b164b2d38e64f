/*
 * Shows a fixed text as a QR code, or a long message as a series of codes that change on a timer.
 * An effect owns the encoder and the timer; each tick stores the next part in state, and rendering
 * picks that part or the plain value.
 */
import { useEffect, useState } from 'react'
import { KelvraLocalError } from '@shared/errors'
import { Stack } from '../primitives/stacks'
import { Theme } from '../style/Theme'
import { BasicQRCode, type BasicQRCodeProps } from './BasicQRCode'

/** A message for an air-gap device, which its own format cuts into parts without end. */
export type AnimatedUr = {
  createEncoder: (limits: { maxFragmentLength: number; firstSeqNum: number }) => { nextPart: () => string }
}

export type QRCodeProps = Omit<BasicQRCodeProps, 'value'> & {
  value?: string
  valueUr?: AnimatedUr
  drawType?: 'animated'
  /** Milliseconds that each part is shown. */
  interval?: number
  /** Light around the code, without which cameras don't find it. */
  padding?: number
}

const encoderLimits = { maxFragmentLength: 30, firstSeqNum: 0 }

export function QRCode({
  value = '',
  valueUr,
  drawType,
  interval = 100,
  padding = 10,
  ...code
}: QRCodeProps) {
  const isAnimated = drawType === 'animated'
  if (isAnimated && !valueUr) throw new KelvraLocalError('valueUr is required for animated QRCode')
  // The part remembers its message, so that rendering can tell when it is out of date.
  const [part, setPart] = useState<{ of: AnimatedUr; text: string }>()

  useEffect(() => {
    if (!isAnimated || !valueUr) return undefined
    const encoder = valueUr.createEncoder(encoderLimits)
    const timer = setInterval(() => setPart({ of: valueUr, text: encoder.nextPart() }), interval)
    // A change of any of these starts a new encoder from its beginning. Callers should therefore
    // keep the same `valueUr` object between renders.
    return () => clearInterval(timer)
  }, [isAnimated, valueUr, interval, value])

  // Until the first tick, and after a change of message, no part fits and `value` stands in.
  const text = isAnimated && part && part.of === valueUr ? part.text : value
  if (!text) return null
  // With a size of 100 and a padding of 10, the box is 110 wide and its 5 on each side leave 100
  // for the code.
  const side = code.size + padding
  // The light theme holds whatever the app's own is, so the modules stay dark on a light ground.
  return (
    <Theme name="light">
      <Stack
        width={side}
        maxWidth="100%"
        aspectRatio={1}
        alignItems="center"
        justifyContent="center"
        p={padding / 2}
        bg="$bgApp"
      >
        <BasicQRCode {...code} value={text} />
      </Stack>
    </Theme>
  )
}
