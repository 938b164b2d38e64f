import { accountQuestions, type AccountItem } from './accountQuestions'
import { AllNetworkMethod, type AccountAnswer } from './AllNetworkMethod'

const getMethod = (item: AccountItem) => accountQuestions[item.network]?.(item).Method

/** What the same method answers is asked for in one go. The answers have the order of the bundle. */
export class AllNetworkGetAddress extends AllNetworkMethod {
  async run(): Promise<AccountAnswer[]> {
    const { bundle } = this.payload
    const answers = new Map<AccountItem, AccountAnswer>()
    for (const Method of new Set(bundle.map(getMethod))) {
      const items = bundle.filter((item) => getMethod(item) === Method)
      const told = await this.answerItems(items)
      items.forEach((item, at) => told[at] && answers.set(item, told[at]))
      this.tellProgress(answers.size)
    }
    return bundle.flatMap((item) => answers.get(item) ?? [])
  }
}
