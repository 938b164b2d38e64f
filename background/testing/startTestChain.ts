import { vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import { carryServerRequests } from './carryServerRequests'

type Server = Parameters<typeof carryServerRequests>[0]

/** A chain behind the real wallet server. `carry` decides what becomes of each request. */
export async function startTestChain<Chain extends { server: Server; stop: () => Promise<void> }>(
  starting: Promise<Chain>,
) {
  const chain = await starting
  const carry = carryServerRequests(chain.server)

  /** So many payments never arrive, or arrive without the app hearing of it. */
  const loseSending = ({ times, isArriving = false }: { times: number; isArriving?: boolean }) => {
    let left = times
    carry.mockImplementation(async ({ call, answer }) => {
      if (call !== 'send-transaction' || left === 0) return answer()
      left -= 1
      if (isArriving) await answer()
      throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    })
  }
  const stop = async () => {
    vi.restoreAllMocks()
    await chain.stop()
  }
  return { ...chain, carry, loseSending, stop }
}
