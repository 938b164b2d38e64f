import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { LightningUnitSwitch } from './LightningUnitSwitch'

it('tells of a choice only when it is another one', () => {
  const onChange = vi.fn()
  render(<LightningUnitSwitch value={ELightningUnit.BTC} onChange={onChange} />)
  for (const unit of ['BTC', 'sats', 'sats']) fireEvent.click(screen.getByText(unit))
  expect(onChange.mock.calls).toEqual([[ELightningUnit.SATS]])
})
