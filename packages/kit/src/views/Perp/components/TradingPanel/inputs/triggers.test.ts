/*
 * Checks how a typed trigger becomes a price and which problem is found with it. Each row runs
 * through both functions in the order the form needs: the result of `readTriggerPrice`, not the
 * typed text, is what `findTriggerProblem` judges.
 */
import { expect, it } from 'vitest'
import { findTriggerProblem, readTriggerPrice, type TriggerKind, type TriggerType } from './triggers'

const price = '100'

// Rows without a problem expect `undefined`. A stop of 5.125 percent on a long gives 100 × (1 −
// 0.05125) = 94.875; one of 150 percent would be −50 and becomes "0".
it.each<
  [
    kind: TriggerKind,
    side: 'long' | 'short',
    type: TriggerType,
    value: string,
    triggerPx: string,
    problem?: string,
  ]
>([
  ['tp', 'long', 'price', ' 100.01 ', '100.01'],
  ['tp', 'long', 'price', '100', '100', 'perp_invaild_tp_desc_1'],
  ['tp', 'long', 'percent', '5', '105'],
  ['tp', 'long', 'percent', '0', '100', 'perp_invaild_tp_desc_1'],
  ['tp', 'short', 'percent', '5', '95'],
  ['tp', 'short', 'price', '105', '105', 'perp_invaild_tp_desc_2'],
  ['sl', 'long', 'percent', '5.125', '94.875'],
  ['sl', 'long', 'price', '101', '101', 'perp_invaild_sl_desc_1'],
  ['sl', 'short', 'price', '100.5', '100.5'],
  ['sl', 'short', 'price', '100', '100', 'perp_invaild_sl_desc_2'],
  ['sl', 'long', 'price', '  ', ''],
  // Without a price the order would go out without its stop.
  ['sl', 'long', 'percent', '150', '0', 'perp_trigger_price_zero_msg'],
  ['sl', 'long', 'price', '2,400', '2,400', 'send_amount_unclear'],
])('%s of a %s position at %s "%s" is %s: %s', (kind, side, type, value, triggerPx, problem) => {
  expect(readTriggerPrice({ kind, side, type, value, price, szDecimals: 2 })).toBe(triggerPx)
  expect(findTriggerProblem({ kind, side, triggerPx, price })).toBe(problem)
})

// A percentage has nothing to count from and becomes "0", while a typed price passes unjudged.
it('can’t tell without a current price', () => {
  const entry = { kind: 'sl', side: 'long', value: '5', szDecimals: 2 } as const
  expect(readTriggerPrice({ ...entry, type: 'percent' })).toBe('0')
  expect(findTriggerProblem({ ...entry, triggerPx: '5' })).toBeUndefined()
})
