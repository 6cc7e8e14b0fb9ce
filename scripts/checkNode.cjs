/*
 * Ends with a message if the packages don't work with this version of Node.js. It runs before the other scripts, as very old versions
 * can't read their syntax.
 */
const { node } = require('../package.json').engines
const [major, minor] = process.versions.node.split('.').map(Number)

const works = node.split(' || ').some(range => {
  const [first, least = 0] = range.match(/\d+/g).map(Number)
  return major === first ? minor >= least : major > first && range.startsWith('>=')
})
if (!works) {
  console.error(`This needs Node.js ${node.match(/[\d.]+/g).join(', ')} or newer, but ${process.versions.node} is installed.`)
  process.exit(1)
}
