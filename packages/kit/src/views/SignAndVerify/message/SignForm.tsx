/*
 * Signs a message with one of the user's accounts and shows the signature below the fields. The
 * form holds address and message; the address leads back to the signer, whose account and network
 * go to the background service. The result is kept along with what was signed, so it can be hidden
 * once the form says something else. Warnings depend on the chosen account and on the text of the
 * message.
 */
import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SignAccount } from '@background/services/signAndVerify/SignAccount'
import { Alert, Form, Page, Select, TextArea, type FormInstance } from '@components/index'
import { DAppSignMessageAlert } from '@kit/components/DappRequest/DAppSignMessageAlert'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InSight } from '@kit/components/InSight/InSight'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { findOtherSite } from '@kit/views/SignatureConfirm/message/findOtherSite'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { listSignerSections } from './listSignerSections'

export type SignFormValues = { address: string; message: string }

type SignFormProps = {
  /**
   * The form belongs to the parent, which can therefore set or keep its values.
   */
  form: FormInstance<SignFormValues>
  /** Missing while they load. */
  signers?: readonly SignAccount[]
  /**
   * Rendered above the form, within the page body.
   */
  children: ReactNode
}

export function SignForm({ form, signers, children }: SignFormProps) {
  const { formatMessage } = useIntl()
  const { address, message } = form.watch()
  // The signature is stored with the address and message it was made for, as it holds for these
  // alone.
  const [signed, setSigned] = useState<SignFormValues & { signature: string }>()
  // Undefined while the signers load, and also when no signer has the chosen address; the confirm
  // button is disabled in both cases.
  const signer = signers?.find(({ account }) => account.address === address)
  const isWatching = accountHelpers.isWatchingAccount({ accountId: signer?.account.id ?? '' })
  // Somebody else may have sent it, to be sent back signed.
  const signInSite = findOtherSite({ text: message, origin: '' })
  // Changing 'abc' to 'abcd' after signing hides the signature, and going back to 'abc' shows it
  // again without another signing.
  const isCurrent = signed?.address === address && signed.message === message

  const sign = async () => {
    if (!signer) return
    await tryWithToast(async () => {
      // Address and message are those of the render in which the button was pressed. If the user
      // edits the form while this waits, the signature is stored under the old text and stays
      // hidden. If signing fails, setSigned isn't reached and the earlier result remains.
      const signature = await backgroundApiProxy.serviceInternalSignAndVerify.signInternalMessage({
        accountId: signer.account.id,
        networkId: signer.network.id,
        message,
      })
      setSigned({ address, message, signature })
    })
  }
  // The notice about having no address needs an empty list, not a missing one, so it doesn't flash
  // up while the signers load. A watching account can be selected but not sign, hence its warning
  // and the disabled button. The key on InSight mounts the sign-in alert anew when the message
  // names another site.
  return (
    <>
      <Page.Body px="$5" pb="$5">
        {children}
        <Form form={form}>
          {signers?.length === 0 && (
            <Alert
              type="info"
              icon="InfoCircleOutline"
              title={formatMessage({ id: ETranslations.message_signing_no_address })}
            />
          )}
          {isWatching && (
            <Alert
              type="warning"
              icon="EyeOutline"
              title={formatMessage({ id: ETranslations.message_signing_no_address })}
            />
          )}
          <Form.Field name="address" label={formatMessage({ id: ETranslations.global_address })}>
            <Select
              title={formatMessage({ id: ETranslations.global_address })}
              sections={listSignerSections(signers ?? [])}
              disabled={!signers?.length}
            />
          </Form.Field>
          <Form.Field name="message" label={formatMessage({ id: ETranslations.message_signing_message })}>
            <TextArea size="large" numberOfLines={5} />
          </Form.Field>
          {signInSite !== undefined && (
            <InSight key={signInSite}>
              <DAppSignMessageAlert
                signMessageAlertProps={{
                  fullBleed: false,
                  title: formatMessage({ id: ETranslations.dapp_wc_sign_in_unknown }, { site: signInSite }),
                }}
              />
            </InSight>
          )}
          {isCurrent && (
            <InfoItem
              label={formatMessage({ id: ETranslations.message_signing_signature })}
              renderContent={signed.signature}
              showCopy
              aria-live="polite"
              testID="message-signature"
            />
          )}
        </Form>
      </Page.Body>
      <Page.Footer
        onConfirm={sign}
        onConfirmText={formatMessage({ id: ETranslations.message_signing_sign })}
        confirmButtonProps={{ disabled: !signer || isWatching || message === '' }}
      />
    </>
  )
}
