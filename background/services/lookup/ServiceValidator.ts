import type { AddressValidation, ServerAnswer, ValidateSendAmountParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

type AddressOnNetwork = { networkId: string; address: string }

export class ServiceValidator extends ServiceBase {
  /** By the chain's own rules. */
  @backgroundMethod()
  async localValidateAddress({ networkId, address }: AddressOnNetwork): Promise<AddressValidation> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.validateAddress(address)
  }

  /** "unknown" while nobody can tell. */
  @backgroundMethod()
  async validateAddress(query: AddressOnNetwork): Promise<'valid' | 'invalid' | 'unknown'> {
    try {
      return (await this.localValidateAddress(query)).isValid ? 'valid' : 'invalid'
    } catch {
      return 'unknown'
    }
  }

  /** Whether a token of the network can go by this text. */
  @backgroundMethod()
  async checkIsTokenAddress({ networkId, address }: AddressOnNetwork): Promise<boolean> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.checkIsTokenAddress(address)
  }

  @backgroundMethod()
  async serverValidateAddress({
    networkId,
    address: accountAddress,
  }: AddressOnNetwork): Promise<ServerAnswer<ServerReply<'validateAddress'>>> {
    const data = await this.backgroundApi.callServer('validateAddress', { networkId, accountAddress })
    return { data: { data } }
  }

  /** On which of the networks the address is a valid one. */
  @backgroundMethod()
  async serverBatchValidateAddress(
    body: ServerRequest<'batchValidateAddress'>,
  ): Promise<ServerReply<'batchValidateAddress'>> {
    return this.backgroundApi.callServer('batchValidateAddress', body)
  }

  /** Throws what is wrong with the amount, in words for the user. */
  @backgroundMethod()
  async validateSendAmount({
    accountId,
    networkId,
    ...amount
  }: ValidateSendAmountParams & { accountId: string; networkId: string }): Promise<void> {
    const vault = await vaultFactory.getVault({ accountId, networkId })
    await vault.validateSendAmount(amount)
  }
}
