import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { VaultContext } from '../../base/VaultContext'
import { ClientDot } from '../client/ClientDot'
import { readEncodedTx } from '../transactions/encodedTx'
import type { DotEncodedTx } from '../transactions/encodedTx'

/** Who signs needs the network's description, which is too long to be kept with each transaction. */
export async function addMetadata(
  context: VaultContext,
  { unsignedTx }: { unsignedTx: UnsignedTx },
): Promise<UnsignedTx<DotEncodedTx>> {
  const { metadata: metadataRpc } = await new ClientDot(context).getRuntime()
  return { ...unsignedTx, encodedTx: { ...readEncodedTx(unsignedTx.encodedTx), metadataRpc } }
}
