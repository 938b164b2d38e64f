import { vaultFactory } from '@chains/vaultFactory'
import type { LightningInvoiceRecord } from '@shared/types/lightning'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { findAndValidateLnurl } from './findAndValidateLnurl'
import { askLnurlService } from './lnurl/askLnurlService'
import { verifyInvoice } from './verifyInvoice'

type AccountOnNetwork = { accountId: string; networkId: string }

/** Invoices, and the services that ask to be paid, pay out or let in by an LNURL. */
export class ServiceLightning extends ServiceBase {
  /** Whether the Lightning service lets the account in as it is. */
  @backgroundMethod()
  async checkAuth(account: AccountOnNetwork): Promise<boolean> {
    return (await vaultFactory.getVault(account)).checkToken()
  }

  /** Proves to the Lightning service whose the account is. A device asks its owner for that. */
  @backgroundMethod()
  async exchangeToken(account: AccountOnNetwork): Promise<void> {
    await (await vaultFactory.getVault(account)).exchangeToken()
  }

  /** The amount is in satoshis. */
  @backgroundMethod()
  async createInvoice({
    amount,
    description,
    ...account
  }: AccountOnNetwork & { amount: string; description?: string }): Promise<LightningInvoiceRecord> {
    return (await vaultFactory.getVault(account)).createInvoice({ amount, description })
  }

  @backgroundMethod()
  async fetchSpecialInvoice({
    paymentHash,
    ...account
  }: AccountOnNetwork & { paymentHash: string }): Promise<LightningInvoiceRecord> {
    return (await vaultFactory.getVault(account)).fetchInvoice({ paymentHash })
  }

  /** Whether the account has signed it. */
  @backgroundMethod()
  async verifyMessage({
    message,
    signature,
    ...account
  }: AccountOnNetwork & { message: string; signature: string }): Promise<{ isValid: boolean }> {
    const vault = await vaultFactory.getVault(account)
    const { normalizedAddress: address } = (await vault.getAccount()).addressDetail
    return { isValid: (await vault.verifyMessage({ message, address, signature })).valid }
  }

  @backgroundMethod()
  findAndValidateLnurl(args: Parameters<typeof findAndValidateLnurl>[0]): Promise<LnurlDetails | null> {
    return findAndValidateLnurl(args)
  }

  /** The invoice to pay, as `pr`. The amount is in millisatoshis. */
  @backgroundMethod()
  fetchLnurlPayRequestResult({
    callback: url,
    params: { amount, comment },
  }: {
    callback: string
    params: { amount: number; comment?: string }
  }): Promise<Record<string, unknown>> {
    return askLnurlService({ url, params: { amount: String(amount), comment } })
  }

  @backgroundMethod()
  verifyInvoice(args: Parameters<typeof verifyInvoice>[0]): Promise<boolean> {
    return verifyInvoice(args)
  }

  /** Has a service pay an invoice. */
  @backgroundMethod()
  async fetchLnurlWithdrawRequestResult({
    callback: url,
    k1,
    pr,
  }: {
    callback: string
    k1?: string
    pr: string
  }): Promise<void> {
    await askLnurlService({ url, params: { k1, pr } })
  }

  /** Logs in at a service, with a key that no other service sees. */
  @backgroundMethod()
  async lnurlAuth({
    lnurlDetails: lnurlDetail,
    ...account
  }: AccountOnNetwork & { lnurlDetails: LnurlDetails }): Promise<void> {
    const vault = await vaultFactory.getVault(account)
    await askLnurlService({ url: await vault.lnurlAuth({ lnurlDetail }) })
  }
}
