/*
 * Renders the level list with three levels and checks both their order and which one is open.
 */
import { render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { LevelListSection } from './LevelListSection'

it('lists the highest level first, and opens the member’s own', () => {
  // The levels go in lowest first, so the expected order proves the reversal.
  const levels = [1, 2, 3].map((level) => ({
    level,
    label: `Level ${level}`,
    icon: '',
    isCurrent: level === 2,
    commissionRates: {},
    requiredWallets: level,
  }))
  render(
    <RawIntlProvider value={appLocale.intl}>
      <LevelListSection levels={levels} />
    </RawIntlProvider>,
  )
  const items = screen.getAllByRole('button', { name: /Level/ })
  // The label and the badge join without a space in textContent, hence "Level 2Current".
  expect(items.map((item) => [item.textContent, item.getAttribute('aria-expanded')])).toEqual([
    ['Level 3', 'false'],
    ['Level 2Current', 'true'],
    ['Level 1', 'false'],
  ])
})
