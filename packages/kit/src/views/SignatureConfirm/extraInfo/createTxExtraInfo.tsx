import { memo } from 'react'
import { useIntl } from 'react-intl'
import type { StackProps } from '@components/index'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ETranslations } from '@shared/locale/ETranslations'
import { SignatureConfirmItem } from '../details/SignatureConfirmItem'

type Options = {
  label: string | { id: ETranslations }
  /** Nothing when the transaction has none. */
  read: (extraInfo: Record<string, unknown>) => unknown
}

/** Shows one fact that only the chain itself knows of the first transaction. */
export const createTxExtraInfo = ({ label, read }: Options) =>
  memo(function TxExtraInfo({ style }: Pick<StackProps, 'style'>) {
    const { formatMessage } = useIntl()
    const [{ decodedTxs }] = useDecodedTxsAtom()
    const extraInfo = decodedTxs[0]?.extraInfo
    const value = isPlainObject(extraInfo) ? (read(extraInfo) ?? '') : ''
    if (value === '') return null
    return (
      <SignatureConfirmItem style={style}>
        <SignatureConfirmItem.Label>
          {typeof label === 'string' ? label : formatMessage(label)}
        </SignatureConfirmItem.Label>
        <SignatureConfirmItem.Value>{String(value)}</SignatureConfirmItem.Value>
      </SignatureConfirmItem>
    )
  })
