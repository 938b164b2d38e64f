import { isRecord } from '../../readFields'
import { actions } from './actions'
import { findSigner, type SignedAction } from './findSigner'
import type { Perps } from './Perps'
import { Refusal } from './readMessage'
import { takeNonce } from './takeNonce'

const readSigned = (message: unknown): SignedAction => {
  const { action, nonce, signature, vaultAddress, expiresAfter } = isRecord(message) ? message : {}
  const { r, s, v } = isRecord(signature) ? signature : {}
  if (vaultAddress) throw new Refusal('Vault not registered')
  const isReadable =
    isRecord(action) &&
    Number.isSafeInteger(nonce) &&
    typeof r === 'string' &&
    typeof s === 'string' &&
    (v === 27 || v === 28)
  if (!isReadable) throw new Refusal('Failed to deserialize the JSON body into the target type')
  return {
    action,
    nonce: Number(nonce),
    signature: { r, s, v },
    ...(typeof expiresAfter === 'number' ? { expiresAfter } : {}),
  }
}

/** Whose account an action is for: the signer's own, or that of a user whose agent he is. */
function findUser({ engine, members, now }: Perps, signer: string, isOwnOnly: boolean): string {
  if (engine.accounts.has(signer)) return signer
  if (isOwnOnly) throw new Refusal(`Must deposit before performing actions. User: ${signer}`)
  const agent = members.agents.get(signer)
  if (agent && agent.validUntil > now()) return agent.user
  throw new Refusal(`User or API Wallet ${signer} does not exist.`)
}

/** Checks all that is signed, and uses the nonce up. */
function readAction(perps: Perps, message: unknown): () => unknown {
  const signed = readSigned(message)
  const { action, nonce, expiresAfter } = signed
  const type = String(action.type)
  const known = Object.hasOwn(actions, type) ? actions[type] : undefined
  if (!known) throw new Refusal(`This exchange has no action "${type}"`)
  const run = known.read(message)
  const signer = findSigner(signed, known.types)
  const user = findUser(perps, signer, known.types !== undefined)
  // Only the one in the action is signed there: another beside it would let the action count again.
  if (known.types && nonce !== (action.nonce ?? action.time)) throw new Refusal(`Invalid nonce: ${nonce}`)
  const now = perps.now()
  if (expiresAfter !== undefined && now > expiresAfter) throw new Refusal('Action expired')
  takeNonce({ nonces: perps.members.nonces, now }, signer, nonce)
  return () => run(perps, user)
}

const attempt = (run: () => unknown) => {
  try {
    return { status: 'ok', response: run() }
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    return { status: 'err', response: error.message }
  }
}

/** Nothing is answered before it is kept, refusals included: sent again after a kill, they might succeed. */
export async function answerExchange(perps: Perps, message: unknown): Promise<unknown> {
  let run: (() => unknown) | undefined
  const refusal = attempt(() => {
    run = readAction(perps, message)
  })
  if (!run) return refusal
  const answer = attempt(run)
  await perps.save()
  return answer
}
