/** For tests in which `fetch` plays the server: uploads use it, too. */
export class TestUpload {
  upload: { onprogress?: (event: Pick<ProgressEvent, 'loaded' | 'total'>) => void } = {}
  status = 0
  responseText = ''
  onloadend = () => {}
  private url = ''
  private headers: Record<string, string> = {}

  open(_: 'POST', url: string) {
    this.url = url
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value
  }

  async send(body: FormData) {
    try {
      const response = await fetch(this.url, { method: 'POST', headers: this.headers, body })
      this.responseText = await response.text()
      this.status = response.status
    } catch {
      // No network: the status stays 0
    }
    this.onloadend()
  }
}
