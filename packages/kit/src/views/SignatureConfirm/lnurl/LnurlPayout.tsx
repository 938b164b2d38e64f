/*
 * Lets a service pay out to the account: the wallet writes an invoice for the chosen amount and
 * hands it to the service's callback. Submitting passes through `confirm`, which first asks for a
 * backed-up wallet, then `withdrawAndAnswer`, which runs `withdraw` and deals with its outcome. A
 * site gets an answer for success and failure alike, while within the wallet a failure leaves the
 * page open.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Toast, useForm, type ClosePage } from '@components/index'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import { toSats } from '@kit/components/SatsForm/lightningUnits'
import { SatsField } from '@kit/components/SatsForm/SatsField'
import { emptySatsForm, type SatsFormValues } from '@kit/components/SatsForm/SatsFormValues'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getErrorText } from '@shared/errors/getErrorText'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LnurlWithdrawParams } from '@shared/routes'
import { getSatsBounds } from './getSatsBounds'
import { LightningPage } from './LightningPage'
import { LnurlHost } from './LnurlHost'
import type { LnurlRequest } from './LnurlRequest'

/** Invoices have no room for more than 639 bytes. */
const maxDescription = 200
/** For the user to read why it failed, before the site goes on. */
const readingMs = 1500

/** Asks how much a service is to pay out. */
export function LnurlPayout({ request }: { request: LnurlRequest<LnurlWithdrawParams> }) {
  const { accountId, networkId, lnurlDetails, $sourceInfo: sourceInfo } = request
  const { minWithdrawable, maxWithdrawable, defaultDescription, url, callback, k1 } = lnurlDetails
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const dappApprove = useDappApproveAction({ id: sourceInfo?.id })
  const bounds = getSatsBounds({ min: minWithdrawable, max: maxWithdrawable })
  // The most that can be had is filled in: with a maximum of 50999 millisatoshis the bound is 50
  // satoshis, so the field starts with "50".
  const form = useForm<SatsFormValues>({
    mode: 'onChange',
    defaultValues: { ...emptySatsForm, amount: String(bounds.max ?? '') },
  })

  const withdraw = async ({ amount: typed, unit }: SatsFormValues) => {
    const { serviceLightning } = backgroundApiProxy
    const amount = toSats(typed, unit)
    // `slice` counts UTF-16 units, and each takes at most 3 bytes in UTF-8. So 200 of them need no
    // more than 600 bytes, which stays below the limit of an invoice.
    const description = defaultDescription?.slice(0, maxDescription)
    const invoice = await serviceLightning.createInvoice({ accountId, networkId, amount, description })
    // The service pays to `pr`, so the invoice must exist before this call; `k1` goes back as it
    // came in the details.
    await serviceLightning.fetchLnurlWithdrawRequestResult({ callback, k1, pr: invoice.payment_request })
  }
  const withdrawAndAnswer = async (values: SatsFormValues, close: ClosePage) => {
    let reason = ''
    const isDone = await tryWithToast(() =>
      withdraw(values).catch((error: unknown) => {
        // `tryWithToast` tells whether it worked, but not why it didn't. The text is kept here for
        // the site, and the error is thrown on so that the toast shows it and `isDone` turns out
        // false.
        reason = getErrorText(error)
        throw error
      }),
    )
    if (isDone) Toast.success({ title: formatMessage({ id: ETranslations.lnurl_withdraw_successful }) })
    if (!sourceInfo) {
      // After a failure the form stays, so that the user can try again or choose another amount.
      if (isDone) navigation.popStack()
      return
    }
    if (!isDone) await wait(readingMs)
    // A failure is also sent with `resolve`, as a result with the status "ERROR" and the reason;
    // success has no result to give.
    await dappApprove.resolve({ result: isDone ? undefined : { status: 'ERROR', reason }, close })
  }
  const confirm = async (values: SatsFormValues, close: ClosePage) => {
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    const wallet = await backgroundApiProxy.serviceAccount.getWalletSafe({ walletId })
    // The withdrawal is passed as a callback, so no invoice is written until `whenBackedUp` runs
    // it.
    await whenBackedUp({ wallet }, () => withdrawAndAnswer(values, close))
  }
  return (
    <LightningPage
      title={formatMessage({ id: ETranslations.global_withdraw })}
      sourceInfo={sourceInfo}
      dappApprove={dappApprove}
      confirmText={formatMessage({ id: ETranslations.global_withdraw })}
      isReady={form.formState.isValid}
      onConfirm={(close) => form.handleSubmit((values) => confirm(values, close))()}
    >
      <LnurlHost url={url} description={defaultDescription} />
      <Form form={form}>
        <SatsField form={form} bounds={bounds} />
      </Form>
    </LightningPage>
  )
}
