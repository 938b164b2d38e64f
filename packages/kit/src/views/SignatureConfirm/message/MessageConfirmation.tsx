/*
 * Shows a message request from loading to its end, and reports that end to the caller once: as a
 * signature or as a cancel. The text is read at once for the risk check, while `loadMessage`
 * fetches the signer's address and the meaning; until that succeeds, the confirm button stays
 * disabled. The content shows what was loaded and the actions do the signing, which comes back
 * through `finish`. Leaving the page runs `close`, and `outcome` decides between the two.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useRiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MessageConfirmParams } from '@shared/routes'
import { ConfirmFrame } from '../confirm/ConfirmFrame'
import { ConfirmSkeleton } from '../confirm/ConfirmSkeleton'
import { FailureNotice } from '../confirm/FailureNotice'
import { findSignInSite, isSignInAbove } from './findOtherSite'
import { loadMessage } from './loadMessage'
import { MessageConfirmActions } from './MessageConfirmActions'
import { MessageConfirmContent } from './MessageConfirmContent'
import { readMessage } from './readMessage'

/** The page on which the user agrees to sign a message. */
export function MessageConfirmation({ request }: { request: MessageConfirmParams }) {
  const { networkId, sourceInfo, unsignedMessage, walletInternalSign, onSuccess, onCancel } = request
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // A ref, because signing takes time: `finish` may be called from an older render and must still
  // see that the page was closed meanwhile.
  const outcome = useRef<'open' | 'signed' | 'closed'>('open')
  const { origin = '' } = sourceInfo ?? {}
  const text = readMessage({ ...unsignedMessage, networkId })
  const risk = useRiskDetection({
    origin,
    peerCheck: sourceInfo?.peerCheck,
    networkId,
    // What the wallet itself has written needs no warning.
    unsignedMessage: walletInternalSign ? undefined : unsignedMessage,
    isSignIn: findSignInSite(text) !== undefined,
    isSignInAbove: isSignInAbove({ text, origin }),
  })
  // Both ends of the loading become a value, so a failure reaches the page as `error` with a way
  // to retry. Each result has either `message` or `error` set.
  const { result, run } = usePromiseResult(
    () =>
      loadMessage(request).then(
        (message) => ({ message, error: undefined }),
        (error: unknown) => ({ message: undefined, error }),
      ),
    [request],
  )
  // Until the first result is there, both are undefined, which shows the skeleton.
  const { message, error } = result ?? {}

  const finish = (signature: string) => {
    // Who left meanwhile has refused.
    if (outcome.current !== 'open') return
    // Set before `pop`, because closing the page runs `close`, which would otherwise report a
    // cancel after the signature.
    outcome.current = 'signed'
    onSuccess?.(signature)
    navigation.pop()
  }
  const close = () => {
    if (outcome.current === 'signed') return
    // From now on a signature that arrives late is dropped, so `onSuccess` can't follow
    // `onCancel`.
    outcome.current = 'closed'
    onCancel?.()
  }
  return (
    <Page scrollEnabled onClose={close}>
      <ConfirmFrame
        title={message?.display?.title || formatMessage({ id: ETranslations.message_signing_title })}
        sourceInfo={sourceInfo}
        risk={risk}
      >
        {message ? (
          <MessageConfirmContent request={request} risk={risk} {...message} />
        ) : error === undefined ? (
          <ConfirmSkeleton />
        ) : (
          <FailureNotice title={ETranslations.global_an_error_occurred} error={error} onRetry={run} />
        )}
      </ConfirmFrame>
      <MessageConfirmActions
        request={request}
        risk={risk}
        isReady={message !== undefined}
        onSigned={finish}
      />
    </Page>
  )
}
