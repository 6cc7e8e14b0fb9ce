import { choosePort, installPackages, stay } from './prepare.mjs'

await choosePort('npm run dev')
installPackages()
stay('tsx', ['watch', '--include', 'server/**/*.ts', '--include', 'src/domain/**/*.ts', 'server/main.ts', '--dev'])
