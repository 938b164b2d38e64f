import type { ClientFil } from '../client/ClientFil'

/** In a block, or waiting for one. A node also remembers what it has dropped, or what another message overtook. */
export async function checkIsKnown({
  client,
  txid,
}: {
  client: Pick<ClientFil, 'getMessage' | 'getSettledNonce' | 'getWaitingNonce' | 'findInBlocks'>
  txid: string
}): Promise<boolean> {
  const message = await client.getMessage(txid)
  if (!message) return false
  const { from, nonce } = message
  if ((await client.getSettledNonce(from)) <= nonce) return (await client.getWaitingNonce(from)) > nonce
  return (await client.findInBlocks(txid)) === txid
}
