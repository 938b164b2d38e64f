import { useIntl } from 'react-intl'
import { useDecodedTxsAtom, useUnsignedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ETranslations } from '@shared/locale/ETranslations'
import { Default } from '../details/Default'
import { SignatureConfirmItem } from '../details/SignatureConfirmItem'

type Options = {
  label: string | { id: ETranslations }
  /** Nothing when the transaction has none. A tag of 0 is one. */
  read: (extraInfo: Record<string, unknown>) => unknown
  /** Why its absence counts, for who could have filled it in: the field may have been under the keyboard. */
  missing?: ETranslations
}

/** Shows one fact that only the chain itself knows of the first transaction. */
export const createTxExtraInfo = ({ label, read, missing }: Options) =>
  function TxExtraInfo() {
    const { formatMessage } = useIntl()
    const [{ decodedTxs }] = useDecodedTxsAtom()
    const [[unsignedTx]] = useUnsignedTxsAtom()
    const extraInfo = decodedTxs[0]?.extraInfo
    const value = isPlainObject(extraInfo) ? String(read(extraInfo) ?? '') : ''
    const isMissing = !value && missing !== undefined && unsignedTx?.isInternalTransfer
    if (!value && !isMissing) return null
    const component = {
      label: typeof label === 'string' ? label : formatMessage(label),
      value: value || '--',
    }
    return (
      <SignatureConfirmItem>
        <Default component={component} />
        {isMissing && (
          <SignatureConfirmItem.Value>{formatMessage({ id: missing })}</SignatureConfirmItem.Value>
        )}
      </SignatureConfirmItem>
    )
  }
