import { useIntl } from 'react-intl'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { Default } from '../details/Default'

/** What an invoice is for: its own text says nothing to a reader. */
export function ExtraInfoLightning() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const encodedTx: unknown = decodedTxs[0]?.encodedTx
  const text = isPlainObject(encodedTx) ? String(encodedTx.description ?? '') : ''
  // Empty lines would push the total out of sight.
  const description = text.replaceAll(/\s+/g, ' ').trim()
  if (!description) return null
  return (
    <Default
      component={{ label: formatMessage({ id: ETranslations.global_description }), value: description }}
    />
  )
}
