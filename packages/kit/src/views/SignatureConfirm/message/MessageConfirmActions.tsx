import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Page } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import type { MessageConfirmParams } from '@shared/routes'
import { isRefusal } from '../confirm/isRefusal'

type MessageConfirmActionsProps = {
  request: MessageConfirmParams
  isReady: boolean
  onSigned: (signature: string) => void
}

/** Signs the message, once. */
export function MessageConfirmActions({ request, isReady, onSigned }: MessageConfirmActionsProps) {
  const { accountId, networkId, unsignedMessage, onFail } = request
  const [failure, setFailure] = useState<string>()
  const isSigning = useRef(false)

  const sign = async () => {
    if (isSigning.current) return
    isSigning.current = true
    setFailure(undefined)
    try {
      onSigned(await backgroundApiProxy.serviceSend.signMessage({ accountId, networkId, unsignedMessage }))
    } catch (error) {
      isSigning.current = false
      if (isRefusal(error)) return
      setFailure(getErrorText(error))
      if (error instanceof Error) onFail?.(error)
    }
  }
  return (
    <Page.Footer>
      <Page.FooterActions onConfirm={sign} confirmButtonProps={{ disabled: !isReady }}>
        {failure && <Alert type="critical" icon="ErrorOutline" title={failure} />}
      </Page.FooterActions>
    </Page.Footer>
  )
}
