/*
 * Renders the auto-lock options with the cloud sync limits asked for by the caller, presses every
 * row, and checks which values arrive, which row is checked and how often the reason is shown.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { ELockDuration } from '@shared/enums/lockDuration'
import { appLocale } from '@shared/locale/appLocale'
import { ListItemSelect } from './ListItemSelect'
import { useOptions } from './useOptions'

test('with cloud sync, the two longest times can’t be chosen', () => {
  const onChange = vi.fn()
  function AutoLock() {
    const options = useOptions({ disableCloudSyncDisallowedOptions: true })
    return <ListItemSelect value={ELockDuration.Hour2} options={options} onChange={onChange} />
  }
  render(
    <RawIntlProvider value={appLocale.intl}>
      <AutoLock />
    </RawIntlProvider>,
  )
  const rows = screen.getAllByRole('radio')
  for (const row of rows) fireEvent.click(row)
  // Eight rows are pressed but six values arrive, since the disabled ones ignore the press.
  expect(onChange.mock.calls.flat()).toEqual(['0', '1', '5', '30', '60', '120'])
  // The value prop stays at Hour2 through all presses, so the row at index 5 stays checked: the
  // list keeps no choice of its own.
  expect(rows.map((row) => row.getAttribute('aria-checked')).indexOf('true')).toBe(5)
  expect(screen.getAllByText('Not available while Kelvra Cloud is on')).toHaveLength(2)
})
