import { platform } from '@platform/index'

/** Hands the user a text as a file, and keeps it. Rejects when it fails. */
export async function downloadAsFile({
  content,
  filename,
}: {
  content: string
  filename: string
}): Promise<void> {
  const path = `${platform.files.documentFolder}/${filename}`
  await platform.files.write({ path, content })
  await platform.sharing.shareFile({ path, mimeType: 'text/plain', title: 'Custom Network Configs' })
}
