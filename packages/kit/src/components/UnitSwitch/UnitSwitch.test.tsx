import { fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, it, vi } from 'vitest'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { LightningUnitSwitch } from './LightningUnitSwitch'

const { BTC, SATS } = ELightningUnit

it('tells of a choice only when it is another one than the one that holds', () => {
  const onChange = vi.fn()
  function Amount() {
    const [unit, setUnit] = useState(BTC)
    const choose = (next: ELightningUnit) => {
      onChange(next)
      setUnit(next)
    }
    return (
      <>
        <LightningUnitSwitch value={unit} onChange={choose} />
        <button onClick={() => setUnit(BTC)}>another token</button>
      </>
    )
  }
  render(<Amount />)
  for (const name of ['BTC', 'sats', 'sats', 'another token', 'sats']) fireEvent.click(screen.getByText(name))
  expect(onChange.mock.calls).toEqual([[SATS], [SATS]])
})
