/*
 * Shows either the form for signing or the one for verifying, and hands the switch between them to
 * whichever is shown. Both form states are held here and not in the forms, so a form can be
 * unmounted without losing its values. One load fills in the first address and network and then
 * supplies the lists for both forms, which get undefined until it is done.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, SegmentControl, useForm } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSignAndVerifyRoutes, ModalSignAndVerifyParamList } from '@shared/routes'
import { loadSigners } from '../message/loadSigners'
import { SignForm, type SignFormValues } from '../message/SignForm'
import { VerifyForm, type VerifyFormValues } from '../message/VerifyForm'

enum ESignAndVerifyAction {
  Sign = 'sign',
  Verify = 'verify',
}

/** Signs a text with one of the user's addresses, or tells whether an address signed a text. */
export default function SignAndVerifyMessage() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<
    ModalSignAndVerifyParamList,
    EModalSignAndVerifyRoutes.SignAndVerifyMessage
  >()
  const [action, setAction] = useState(ESignAndVerifyAction.Sign)
  // What was typed stays while the user looks at the other side.
  const signForm = useForm<SignFormValues>({ defaultValues: { address: '', message: '' } })
  const verifyForm = useForm<VerifyFormValues>({
    defaultValues: { networkId: '', address: '', message: '', hexFormat: false, signature: '' },
  })
  // The defaults are set as part of the load, so new params write both fields again, over whatever
  // the user has chosen meanwhile.
  const { result } = usePromiseResult(async () => {
    const loaded = await loadSigners(params)
    // Without a signer the address becomes '', the same as the form's default, and not undefined.
    const { address = '' } = loaded.firstChoice?.account ?? {}
    signForm.setValue('address', address)
    // Without a signer the first network that can verify is taken, and '' if there is none either.
    verifyForm.setValue('networkId', loaded.firstChoice?.network.id ?? loaded.verifyNetworks[0]?.id ?? '')
    return loaded
  }, [params, signForm, verifyForm])

  const choice = (
    <SegmentControl
      fullWidth
      mb="$5"
      value={action}
      onChange={setAction}
      options={[
        {
          value: ESignAndVerifyAction.Sign,
          label: formatMessage({ id: ETranslations.message_signing_sign }),
        },
        {
          value: ESignAndVerifyAction.Verify,
          label: formatMessage({ id: ETranslations.message_signing_verify }),
        },
      ]}
    />
  )
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.message_signing_tool })} />
      {action === ESignAndVerifyAction.Sign ? (
        <SignForm form={signForm} signers={result?.signers}>
          {choice}
        </SignForm>
      ) : (
        <VerifyForm form={verifyForm} networks={result?.verifyNetworks}>
          {choice}
        </VerifyForm>
      )}
    </Page>
  )
}
