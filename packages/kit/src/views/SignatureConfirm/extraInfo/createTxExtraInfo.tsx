import { useIntl } from 'react-intl'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ETranslations } from '@shared/locale/ETranslations'
import { Default } from '../details/Default'

type Options = {
  label: string | { id: ETranslations }
  /** Nothing when the transaction has none. A tag of 0 is one. */
  read: (extraInfo: Record<string, unknown>) => unknown
}

/** Shows one fact that only the chain itself knows of the first transaction. */
export const createTxExtraInfo = ({ label, read }: Options) =>
  function TxExtraInfo() {
    const { formatMessage } = useIntl()
    const [{ decodedTxs }] = useDecodedTxsAtom()
    const extraInfo = decodedTxs[0]?.extraInfo
    const value = isPlainObject(extraInfo) ? String(read(extraInfo) ?? '') : ''
    if (!value) return null
    return <Default component={{ label: typeof label === 'string' ? label : formatMessage(label), value }} />
  }
