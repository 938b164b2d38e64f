/*
 * Lets the member pick a network and enter an address, then checks the address, has it saved and
 * leaves the page. The address field fills `to.resolved`, and only that value is compared, checked
 * and sent, not the raw text. A step that fails or is declined ends the submission and leaves the
 * form open with its input.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Page, Toast, useForm } from '@components/index'
import { AddressInputField } from '@kit/components/AddressInput/AddressInputField'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { checkIsEmptyAddress } from '@shared/accounts/checkIsEmptyAddress'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PayoutAddress } from '@shared/types/referral'
import { useSavePayoutAddress } from './useSavePayoutAddress'

/**
 * Kept outside the component, so that each render passes the same object.
 */
const slot = { num: 0 }

type PayoutAddressFormProps = {
  /** The one that holds so far. */
  saved?: PayoutAddress
  /** On these the programme pays. There is one at least. */
  networkIds: string[]
}

export function PayoutAddressForm({ saved, networkIds }: PayoutAddressFormProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const savePayoutAddress = useSavePayoutAddress()
  // An address on a network that is no longer offered is not filled in: saved on B with only A
  // listed, the form starts on A with an empty field.
  const known = saved && networkIds.includes(saved.networkId) ? saved : undefined
  const form = useForm<{ networkId: string; to: AddressInputValue }>({
    mode: 'onChange',
    defaultValues: {
      networkId: known?.networkId ?? networkIds[0],
      to: { raw: known?.address ?? '', pending: known !== undefined },
    },
  })
  const { networkId, to } = form.watch()
  const { isValid, isSubmitting } = form.formState
  const isMounted = useIsMounted()
  // What was sent may hold though its answer got lost. Then the former address has to be sent, too.
  const [mayBeReplaced, setMayBeReplaced] = useState(false)
  // Keeps the button off while nothing would change. With X saved, entering X disables it; once Y
  // has been sent, X can be sent again.
  const isSaved = !mayBeReplaced && saved?.networkId === networkId && saved.address === to.resolved

  const save = form.handleSubmit(async ({ to: { resolved: address } }) => {
    if (!address) return
    if (checkIsEmptyAddress(address)) {
      form.setError('to', { message: formatMessage({ id: ETranslations.send_address_invalid }) })
      return
    }
    // A rejected check counts as a no. A passed one counts only while the form is still mounted,
    // so nobody who has left the page is asked to go on.
    const isMeant = await backgroundApiProxy.serviceSend
      .checkAddressBeforeSending({ networkId, fromAddress: '', toAddress: address })
      .then(isMounted, () => false)
    if (!isMeant) return
    // Set before the request, because afterwards may be too late: the call can fail although the
    // change took effect. It is not reset while the form is mounted.
    setMayBeReplaced(true)
    if (!(await savePayoutAddress({ networkId, address }))) return
    Toast.success({ title: formatMessage({ id: ETranslations.feedback_change_saved }) })
    navigation.pop()
  })
  return (
    <>
      <Form form={form}>
        <Form.Field name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
          <ChainSelectorInput networkIds={networkIds} disabled={networkIds.length === 1} />
        </Form.Field>
        <AddressInputField name="to" networkId={networkId} accountSelector={slot} />
      </Form>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_save })}
        confirmButtonProps={{ loading: isSubmitting, disabled: !isValid || !to.resolved || isSaved }}
        onConfirm={() => save()}
      />
    </>
  )
}
