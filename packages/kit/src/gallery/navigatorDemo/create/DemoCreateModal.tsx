/*
 * Asks for an amount and leads on to the confirmation, the search or the big list. The amount
 * stays in this page's state: none of the pushes passes it on.
 */
import { useState } from 'react'
import { Button, Input, Page, SizableText } from '@components/index'
import { EDemoCreateModalRoutes } from '@shared/routes'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

export function DemoCreateModal() {
  const { push } = useDemoAppNavigation()
  // Kept as text, so any entry enables the Continue button, 0 included, and only the empty string
  // disables it.
  const [amount, setAmount] = useState('')
  return (
    <Page scrollEnabled>
      <Page.Body px="$5" pt="$2" gap="$4">
        <Input placeholder="Amount" keyboardType="decimal-pad" value={amount} onChangeText={setAmount} />
        <SizableText color="$textSubdued">The buttons stay above the keyboard.</SizableText>
        <Button onPress={() => push(EDemoCreateModalRoutes.DemoCreateSearchModal)}>Search</Button>
        <Button onPress={() => push(EDemoCreateModalRoutes.DemoBigListModal)}>Big list</Button>
      </Page.Body>
      <Page.Footer
        onConfirmText="Continue"
        onConfirm={() => push(EDemoCreateModalRoutes.DemoCreateOptionsModal)}
        confirmButtonProps={{ disabled: !amount }}
        onCancelText="Cancel"
      />
    </Page>
  )
}
