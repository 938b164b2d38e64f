import type { ExtraAgentsResponse } from '@nktkas/hyperliquid/api/info'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appIsLockedAtom } from '@background/states/atoms'
import { encodeSensitiveTextAsync } from '@secret/index'
import type { HyperLiquidAgentCredential } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EHyperLiquidAgentName } from '@shared/enums/hyperLiquidAgentName'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

type User = { backgroundApi: BackgroundApi; userAddress: string }

/** The one without a name belongs to the exchange's own pages, and isn't in its list. */
const agentNames = Object.values(EHyperLiquidAgentName).filter(
  (name) => name !== EHyperLiquidAgentName.Official,
)

const isSameAddress = (a: string, b: string) => a.toLowerCase() === b.toLowerCase()

/** The keys of this phone that the exchange knows and that haven't ended, the one that ends last first. */
async function listUsableAgents({ backgroundApi, userAddress }: User) {
  const { localDb, serviceHyperliquid } = backgroundApi
  const stored = new Set((await localDb.getAllHyperLiquidAgentCredentials()).map(({ id }) => id))
  const own = agentNames.filter((agentName) =>
    stored.has(accountHelpers.buildHyperLiquidAgentCredentialId({ userAddress, agentName })),
  )
  if (own.length === 0) return []
  const approved = await serviceHyperliquid.fetchExtraAgentsWithCache({ user: userAddress })
  return approved
    .flatMap(({ name, ...agent }) => {
      const agentName = own.find((known) => known === name)
      return agentName && agent.validUntil > Date.now() ? [{ ...agent, agentName }] : []
    })
    .toSorted((a, b) => b.validUntil - a.validUntil)
}

async function findAgent({
  password,
  ...user
}: User & { password: string }): Promise<HyperLiquidAgentCredential | undefined> {
  const { localDb } = user.backgroundApi
  for (const { agentName, address } of await listUsableAgents(user)) {
    const { userAddress } = user
    const credential = await localDb.getHyperLiquidAgentCredential({ userAddress, agentName, password })
    // Another phone may have put a key of its own under the same name.
    if (credential && isSameAddress(credential.agentAddress, address)) return credential
  }
  return undefined
}

/** Whether this phone may trade for the account. Asks the user nothing: without the password the names must do. */
export async function hasTradingAgent(user: User): Promise<boolean> {
  const password = user.backgroundApi.servicePassword.getCachedPassword()
  return password
    ? Boolean(await findAgent({ ...user, password }))
    : (await listUsableAgents(user)).length > 0
}

/** The key that signs orders. There is none while the app is locked. */
export async function getTradingAgent(user: User): Promise<HyperLiquidAgentCredential | undefined> {
  // The prompt would wait for the unlocking, and send an order whose price is long gone.
  if (await appIsLockedAtom.get()) return undefined
  const { servicePassword } = user.backgroundApi
  const { password } = await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.Trade })
  const agent = await findAgent({ ...user, password })
  return (await appIsLockedAtom.get()) ? undefined : agent
}

/** A free name, else that of the agent that ends first: other phones may use the rest. */
export function chooseAgentName(approved: ExtraAgentsResponse, now = Date.now()): EHyperLiquidAgentName {
  const endOf = (agentName: string) => {
    const { validUntil = 0 } = approved.find(({ name }) => name === agentName) ?? {}
    return validUntil > now ? validUntil : 0
  }
  const [first = EHyperLiquidAgentName.KelvraAgent1] = agentNames.toSorted((a, b) => endOf(a) - endOf(b))
  return first
}

/** Makes a key, has the account approve it at the exchange and keeps it. */
export async function approveNewAgent({
  backgroundApi,
  userAddress,
  validUntil,
}: User & { validUntil: number }): Promise<void> {
  const { localDb, serviceAccount, serviceHyperliquid, serviceHyperliquidExchange } = backgroundApi
  const fetchAgents = () => {
    serviceHyperliquid.fetchExtraAgentsWithCache.clear()
    return serviceHyperliquid.fetchExtraAgentsWithCache({ user: userAddress })
  }
  const agentName = chooseAgentName(await fetchAgents())
  const key = crypto.getRandomValues(new Uint8Array(32))
  const prepared = await serviceAccount.prepareHyperLiquidAgentCredential({
    userAddress,
    agentName,
    validUntil,
    privateKey: await encodeSensitiveTextAsync({ text: bytesHelpers.bytesToHex(key) }),
  })
  const { agentAddress } = prepared.credential
  try {
    await serviceHyperliquidExchange.approveAgent({
      agent: agentAddress,
      // So the exchange takes the end.
      agentName: `${agentName} valid_until ${validUntil}`,
      authorize: true,
    })
  } catch (error) {
    // Only the answer may have got lost.
    const approved = await fetchAgents().catch(() => [])
    if (!approved.some(({ address }) => isSameAddress(address, agentAddress))) throw error
  }
  const id = accountHelpers.buildHyperLiquidAgentCredentialId({ userAddress, agentName })
  const isKnown = (await localDb.getAllHyperLiquidAgentCredentials()).some((stored) => stored.id === id)
  await (isKnown
    ? localDb.updateHyperLiquidAgentCredential(prepared)
    : localDb.addHyperLiquidAgentCredential(prepared))
  serviceHyperliquid.fetchExtraAgentsWithCache.clear()
}
