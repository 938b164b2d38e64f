/*
 * Checks the address type field inside a real form, from the network it is given to the value the
 * form ends up with. One form stays mounted while its network changes, so each step starts from
 * the type that the step before it left. Choosing runs through background calls, which is why the
 * expectations wait.
 */
import { render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, useForm } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { DeriveTypeSelectorFormField } from './DeriveTypeSelectorFormField'

const { btc, ltc, sol } = presetNetworksMap

function TestForm({ networkId, initial = '' }: { networkId: string; initial?: string }) {
  const form = useForm({ defaultValues: { deriveType: initial } })
  return (
    <RawIntlProvider value={appLocale.intl}>
      <Form form={form}>
        <DeriveTypeSelectorFormField networkId={networkId} fieldName="deriveType" />
      </Form>
      <output>{form.watch('deriveType')}</output>
    </RawIntlProvider>
  )
}

/**
 * The output element has the implicit role "status", so this reads the form's value itself and not
 * what the selector displays.
 */
const expectType = (deriveType: string) =>
  waitFor(() => expect(screen.getByRole('status').textContent).toBe(deriveType))
/**
 * The label stays in the document when the field is hidden, so its inherited visibility is checked
 * rather than its presence.
 */
const isFieldShown = () => getComputedStyle(screen.getByText('Derivation path')).visibility !== 'hidden'

test('the address type of a form is always one that its network has, and the preferred one if there is any', async () => {
  const { rerender } = render(<TestForm networkId={btc.id} initial="unknown" />)
  await expectType('BIP86')
  await backgroundApiProxy.serviceNetwork.saveGlobalDeriveTypeForNetwork({
    networkId: ltc.id,
    deriveType: 'BIP44',
  })
  rerender(<TestForm networkId={ltc.id} />)
  await expectType('BIP44')
  // Known on both, but chosen for the other.
  rerender(<TestForm networkId={btc.id} />)
  await expectType('BIP86')
  expect(isFieldShown()).toBe(true)
  rerender(<TestForm networkId={sol.id} />)
  await waitFor(() => expect(isFieldShown()).toBe(false))
})

// BIP84 is offered, and the network hasn't changed since mounting, so the value doesn't count as
// carried over and no preference replaces it.
test('a type that was there from the start stays', async () => {
  render(<TestForm networkId={btc.id} initial="BIP84" />)
  await screen.findByDisplayValue('Native SegWit')
  await expectType('BIP84')
})
