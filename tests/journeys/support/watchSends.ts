import { Transaction } from 'ethers'
import type { Page } from 'playwright-core'

/** The transactions as they leave the phone. */
export const watchSends = (page: Page): Transaction[] => {
  const sent: Transaction[] = []
  page.on('request', (request) => {
    if (request.url().includes('/send-transaction')) sent.push(Transaction.from(request.postDataJSON().tx))
  })
  return sent
}
