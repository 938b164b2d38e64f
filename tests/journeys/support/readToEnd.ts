import type { Page } from 'playwright-core'

/** What is signed is seen first, part by part. */
export const readToEnd = async (page: Page): Promise<void> => {
  const button = page.getByRole('button', { name: 'Read on' }).last()
  const checkIsRead = () =>
    button.waitFor({ state: 'detached', timeout: 1500 }).then(
      () => true,
      () => false,
    )
  do await button.click()
  while (!(await checkIsRead()))
}
