import { platform } from '@platform/index'

const probeTimeoutMs = 10_000

const isAlive = async (address: string): Promise<boolean> => {
  const url = `${address.replace(/\/+$/, '')}/health`
  const reply = await platform.requests.send({ url, timeoutMs: probeTimeoutMs }).catch(() => undefined)
  return reply?.status === 200
}

/** Whether a transfer server answers there. An encrypted one wins where the address leaves that open. */
export async function verifyWebSocketEndpoint(
  address: string,
): Promise<{ isValid: boolean; correctedUrl?: string }> {
  const candidates = /^https?:\/\//.test(address) ? [address] : [`https://${address}`, `http://${address}`]
  const answers = await Promise.all(candidates.map(isAlive))
  const correctedUrl = candidates.find((_url, index) => answers[index])
  return correctedUrl ? { isValid: true, correctedUrl } : { isValid: false }
}
