/*
 * Renders the form with a locked chain id and checks whether name and symbol can be typed over.
 * Fields are found by their visible labels, so the form is wrapped in the app's own texts.
 */
import { render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { useForm } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { CustomNetworkForm } from './CustomNetworkForm'
import { getFirstValues } from './CustomNetworkValues'

/**
 * The form instance comes from a hook and so needs a component around it. It starts with the blank
 * values of a new network, and only the chain id is filled in.
 */
function TestForm({ chainId }: { chainId: string }) {
  const form = useForm({ defaultValues: { ...getFirstValues({ state: 'add' }), chainId } })
  return (
    <RawIntlProvider value={appLocale.intl}>
      <CustomNetworkForm form={form} isChainIdLocked />
    </RawIntlProvider>
  )
}

it.each([
  { name: 'Ethereum', chainId: '1', canBeRenamed: false },
  { name: 'a network of the user’s own', chainId: '900', canBeRenamed: true },
])('lets $name be renamed: $canBeRenamed', ({ chainId, canBeRenamed }) => {
  render(<TestForm chainId={chainId} />)
  for (const label of ['Network name', 'Currency symbol']) {
    expect(screen.getByLabelText<HTMLInputElement>(label).readOnly).toBe(!canBeRenamed)
  }
})
