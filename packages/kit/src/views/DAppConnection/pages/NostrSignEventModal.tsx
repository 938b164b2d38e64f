/*
 * Shows what a site wants done with the user's Nostr key and, once the user agrees, does it and
 * sends back the result. describeRequest supplies the title and parts, and its type decides which
 * warnings and options appear. Confirming runs answer, which has answerNostrRequest do the work
 * and then resolves or rejects the site's request. The page offers no second try: a failure ends
 * the request too.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Checkbox, SizableText, Stack, YStack, type ClosePage } from '@components/index'
import {
  DAppRequestFooter,
  DAppRequestLayout,
  DappOpenModalPage,
  useDappApproveAction,
  useRiskDetection,
  withDappRequest,
} from '@kit/components/DappRequest'
import { useAccountData } from '@kit/hooks/useAccountData'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ENostrSignType } from '@shared/enums/nostrSignType'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { getErrorText } from '@shared/errors/getErrorText'
import { findNostrSignIn } from '@shared/helpers/findNostrSignIn'
import { nameTurningMarks } from '@shared/helpers/nameTurningMarks'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NostrPageQuery } from '@shared/types/nostrPageQuery'
import { answerNostrRequest } from '../nostr/answerNostrRequest'
import { describeRequest } from '../nostr/describeRequest'

/** A site wants something done with the user's Nostr key. */
export default withDappRequest<NostrPageQuery>(function NostrSignEventModal({ request }) {
  const { accountId, networkId, walletId, $sourceInfo: sourceInfo } = request
  const { formatMessage } = useIntl()
  const dappApprove = useDappApproveAction(sourceInfo)
  const risk = useRiskDetection(sourceInfo)
  const { account } = useAccountData({ accountId, networkId })
  // Matters for events alone: answerNostrRequest hands it to signEvent and ignores it for the
  // other requests.
  const [autoSign, setAutoSign] = useState(false)
  const [isLoading, setIsLoading] = useState(false)
  const { type, title, parts } = describeRequest(request)
  // For a watched account the request can still be read, but the confirm button is disabled and an
  // alert in the footer says why.
  const canOnlyWatch = accountHelpers.isWatchingAccount({ accountId })
  // Only an event is looked at for a sign-in. For the other requests this stays undefined, and no
  // warning is drawn.
  const signInSite =
    'event' in request ? findNostrSignIn({ event: request.event, origin: sourceInfo.origin }) : undefined

  /** A request has one answer. After a failure, too: nobody would wait for a second one. */
  const answer = async (close: ClosePage) => {
    // Nothing sets this back to false: on success close is handed to resolve, and after a failure
    // the page is closed below. Meanwhile the checkbox is locked, since this call has already
    // taken its value.
    setIsLoading(true)
    try {
      // The work is awaited before resolve is called, so if it fails, the site gets no result and
      // control goes to the catch.
      await dappApprove.resolve({ result: await answerNostrRequest({ request, autoSign }), close })
    } catch (error) {
      // When the user cancels, for instance at the password prompt, there is no toast and no
      // internal error for the site; the page just closes.
      if (!isCancelledByUser(error)) {
        errorToastHelpers.toastIfError(error)
        // The site gets a new error with just the text and -32603, the JSON-RPC code for an
        // internal error. Other fields of the original error stay in the wallet.
        await dappApprove.reject(Object.assign(new Error(getErrorText(error)), { code: -32603 }))
      }
      // Comes after the awaited reject, so the failure is reported before the page goes.
      close()
    }
  }
  // A bare hash and a decryption each bring their own warning, an encryption none. The checkbox
  // for later events needs three things at once: an event to sign, an account that is not just
  // watched, and a wallet that is not a hardware wallet.
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout
        title={formatMessage({ id: title })}
        subtitle={formatMessage({ id: ETranslations.dapp_nostr_desc }, { account: account?.name ?? '' })}
        origin={sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        {type === ENostrSignType.signSchnorr && (
          <Alert
            type="warning"
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.dapp_nostr_hash_desc })}
          />
        )}
        {type === ENostrSignType.decrypt && (
          <Alert
            type="warning"
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.dapp_nostr_decrypt_desc })}
          />
        )}
        {signInSite !== undefined && (
          <Alert
            type="warning"
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.dapp_wc_sign_in_unknown }, { site: signInSite })}
          />
        )}
        <YStack gap="$5">
          {parts.map(({ label, text }) => (
            <YStack key={label} gap="$1">
              <SizableText size="$bodyMd" color="$textSubdued">
                {formatMessage({ id: label })}
              </SizableText>
              <Stack
                p="$3"
                borderWidth={1}
                borderColor="$borderSubdued"
                borderRadius="$2.5"
                overflow="hidden"
              >
                <SizableText size="$bodyMd" whiteSpace="pre-wrap" userSelect="text">
                  {nameTurningMarks(text)}
                </SizableText>
              </Stack>
            </YStack>
          ))}
        </YStack>
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        confirmButtonProps={{ loading: isLoading, disabled: canOnlyWatch }}
        onConfirm={answer}
      >
        {canOnlyWatch && (
          <Alert
            type="critical"
            icon="ErrorOutline"
            title={formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })}
          />
        )}
        {/* Devices ask for each event anyway. */}
        {type === ENostrSignType.signEvent && !canOnlyWatch && !accountHelpers.isHwWallet({ walletId }) && (
          <Checkbox
            value={autoSign}
            onChange={setAutoSign}
            disabled={isLoading}
            label={formatMessage({ id: ETranslations.dapp_nostr_auto_sign })}
          />
        )}
      </DAppRequestFooter>
    </DappOpenModalPage>
  )
})
