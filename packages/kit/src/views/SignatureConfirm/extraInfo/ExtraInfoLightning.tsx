import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { LightningDescription } from '../details/LightningDescription'

/** What an invoice is for: its own text says nothing to a reader. */
export function ExtraInfoLightning() {
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const encodedTx: unknown = decodedTxs[0]?.encodedTx
  return <LightningDescription text={isPlainObject(encodedTx) ? String(encodedTx.description ?? '') : ''} />
}
