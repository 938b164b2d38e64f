import type { SatsBounds } from '@kit/components/SatsForm/checkSats'

/** From the millisatoshis in which services count: only whole satoshis can be typed. */
export const getSatsBounds = ({ min = 0, max = 0 }: { min?: number; max?: number }): SatsBounds => ({
  min: Math.max(1, Math.ceil(min / 1000)),
  max: Math.floor(max / 1000),
})
