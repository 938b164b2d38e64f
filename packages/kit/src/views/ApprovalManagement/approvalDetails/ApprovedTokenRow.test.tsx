/*
 * Checks that a row shows its allowance in readable form and offers a revoke button whatever the
 * allowance looks like, even when it isn't a number.
 */
import { render } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { en } from '@shared/locale/en'
import { ApprovedTokenRow } from './ApprovedTokenRow'

/**
 * Two decimals turn the raw allowance 250 into 2.5.
 */
const token = {
  networkId: 'evm--1',
  address: '0xab',
  name: 'Gold',
  symbol: 'GOLD',
  decimals: 2,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
}

it.each([
  ['250', false, '2.5 GOLD'],
  ['1.5e+77', true, 'Unlimited'],
  ['', false, ''],
  ['all', false, 'all'],
])('an approval of "%s" can be taken back', (allowance, isInfiniteAmount, shown) => {
  const approval = { tokenAddress: '0xab', allowance, isInfiniteAmount }
  const handlers = { onSelect: () => undefined, onRevoke: () => undefined }
  // `isSelected` is left out, so the row shows its button and not a checkbox.
  const { getByRole, container } = render(
    <IntlProvider locale="en" messages={en}>
      <ApprovedTokenRow {...{ token, approval }} {...handlers} isRevoking={false} disabled={false} />
    </IntlProvider>,
  )
  expect(container.textContent).toContain(shown)
  expect(getByRole('button', { name: /GOLD/ })).toBeTruthy()
})
