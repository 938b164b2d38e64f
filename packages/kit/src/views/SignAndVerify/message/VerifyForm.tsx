/*
 * Checks whether a signature belongs to a message and an address, and tells the result in a toast.
 * Confirming first runs the form's own rules; only then does verify pass the values to
 * checkIsValid, which asks the background service. Each outcome ends as plain true or false, so
 * there is one toast for success and one for everything else.
 */
import { useRef, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Checkbox, Form, Input, Page, Select, TextArea, Toast, type FormInstance } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type VerifyFormValues = {
  networkId: string
  address: string
  message: string
  /**
   * Handed on to the service unchanged, together with the network and the message.
   */
  hexFormat: boolean
  signature: string
}

type VerifyFormProps = {
  form: FormInstance<VerifyFormValues>
  /**
   * May be missing; the list of choices is then empty.
   */
  networks?: readonly ServerNetwork[]
  children: ReactNode
}

/** What can't be read is no valid signature either. */
async function checkIsValid({ address, signature, ...claim }: VerifyFormValues): Promise<boolean> {
  // The network field has no required rule, so a form without a network gets this far and counts
  // as not verified, without a call to the service.
  if (!claim.networkId) return false
  // Address and signature lose the spaces and line breaks that copying tends to add. The message
  // is left as it is, because a space in it is part of what was signed. A rejected call gives
  // false, so the caller needs no error handling.
  const { serviceInternalSignAndVerify } = backgroundApiProxy
  return serviceInternalSignAndVerify
    .verifyMessage({ ...claim, address: address.trim(), signature: signature.trim() })
    .catch(() => false)
}

export function VerifyForm({ form, networks = [], children }: VerifyFormProps) {
  const { formatMessage } = useIntl()
  // A ref and not state, since remembering the toast must not cause another render.
  const shownResult = useRef<ReturnType<typeof Toast.success>>(undefined)
  const verify = async (values: VerifyFormValues) => {
    // The earlier toast stays up while this waits and is closed only once the new result is there.
    const isValid = await checkIsValid(values)
    // Two results at once would contradict each other.
    shownResult.current?.close()
    // Kept so that the next check can close it.
    shownResult.current = isValid
      ? Toast.success({ title: formatMessage({ id: ETranslations.message_signing_verification_success }) })
      : Toast.error({ title: formatMessage({ id: ETranslations.message_signing_verification_failed }) })
  }
  const network = formatMessage({ id: ETranslations.global_network })
  // handleSubmit calls verify only when address, message and signature are all filled in.
  return (
    <>
      <Page.Body px="$5" pb="$5">
        {children}
        <Form form={form}>
          <Form.Field name="networkId" label={network}>
            <Select title={network} items={networks.map(({ id, name }) => ({ value: id, label: name }))} />
          </Form.Field>
          <Form.Field
            name="address"
            label={formatMessage({ id: ETranslations.global_address })}
            rules={{ required: true }}
          >
            <Input size="large" />
          </Form.Field>
          <Form.Field
            name="message"
            label={formatMessage({ id: ETranslations.message_signing_message })}
            rules={{ required: true }}
          >
            <TextArea size="large" />
          </Form.Field>
          <Form.Field name="hexFormat">
            <Checkbox label={formatMessage({ id: ETranslations.message_signing_hex })} />
          </Form.Field>
          <Form.Field
            name="signature"
            label={formatMessage({ id: ETranslations.message_signing_signature })}
            rules={{ required: true }}
          >
            <TextArea size="large" />
          </Form.Field>
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirm={() => form.handleSubmit(verify)()}
        onConfirmText={formatMessage({ id: ETranslations.message_signing_verify })}
      />
    </>
  )
}
