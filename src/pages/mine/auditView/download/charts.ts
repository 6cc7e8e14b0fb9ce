import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { AxisPointerComponent, GridComponent, LegendComponent } from 'echarts/components'
import type { EChartsCoreOption, use } from 'echarts/core'
import { LabelLayout } from 'echarts/features'
import { getDataByAWeek, selectPie, selectUserGroupByDate } from '@/api/statistics'
import { Dimension, type Range } from '@/domain/statistics'
import { recordsOf } from '@/kit/records'

export interface Item {
  name: string
  value: number
}

export interface Statistic {
  title: string
  /** toast after a network error */
  failure: string
  parts: Parameters<typeof use>[0]
  load: (range: Range) => Promise<Item[]>
  draw: (items: Item[]) => EChartsCoreOption
}

const blue = '#4096ff'
const text = { fontSize: 12, color: '#646a73' }
/** Labels of the time axis; those that would overlap on a small phone are left out. */
const periodText = { ...text, hideOverlap: true, textMargin: 1 }
/** Marks the last touched item. */
const touched = { show: true, label: { show: false } }

/** Short label of a day, month or year. The server may return full dates for months and years too. */
function periodName(date: unknown, dimension: Dimension) {
  const [year = '', month = '', day = ''] = String(date).split('-')
  return { [Dimension.day]: day, [Dimension.month]: `${Number(month)}月`, [Dimension.year]: year }[dimension]
}

export const statistics: Statistic[] = [
  {
    title: '新用户注册趋势',
    failure: '折线图数据加载失败',
    parts: [LineChart, GridComponent, LegendComponent, AxisPointerComponent],
    load: async range => (await selectUserGroupByDate(range)).map(({ date, number }) => ({ name: periodName(date, range.groupByDimension), value: number })),
    draw: items => ({
      color: blue,
      animationDuration: 1500,
      animationEasing: 'elasticOut',
      legend: { bottom: 0, selectedMode: false, textStyle: text },
      grid: { top: 16, right: 16, bottom: 36, left: 8, containLabel: true },
      xAxis: {
        data: items.map(one => one.name), axisTick: { show: false }, axisLabel: { ...periodText, interval: 0 },
        axisPointer: { ...touched, type: 'none' },
      },
      yAxis: { min: 0, minInterval: 1, axisLabel: text, splitLine: { lineStyle: { type: [2, 2] } } },
      series: {
        type: 'line', name: '新用户注册', data: items.map(one => one.value),
        lineStyle: { width: 3 }, symbol: 'circle', symbolSize: 8, showAllSymbol: true,
        emphasis: { scale: 1.5, itemStyle: { color: '#fff', borderColor: blue, borderWidth: 2 } },
      },
    }),
  },
  {
    title: '用户活跃度分析',
    failure: '柱状图数据加载失败',
    parts: [BarChart, GridComponent, AxisPointerComponent, LabelLayout],
    async load(range) {
      const { date, value } = (await getDataByAWeek({ ...range, state: 2 })) ?? {}
      return recordsOf<string>(date).map((day, index) => ({ name: periodName(day, range.groupByDimension), value: Number(value?.[index] ?? 0) }))
    },
    draw: items => ({
      color: blue,
      animationDuration: 1000,
      grid: { top: 20, right: 15, bottom: 0, left: 5, containLabel: true },
      xAxis: {
        data: items.map(one => one.name), axisTick: { show: false },
        // Names of two digits are days: their axis shows only about five labels
        axisLabel: { ...periodText, interval: items[0]?.name.length === 2 && !items[0].name.endsWith('月') ? Math.ceil(items.length / 5) - 1 : 0 },
        axisPointer: { ...touched, type: 'shadow', shadowStyle: { color: '#000', opacity: 0.08 } },
      },
      yAxis: { min: 0, minInterval: 1, axisLabel: text },
      series: {
        type: 'bar', name: 'app用户活跃度', data: items.map(one => one.value), barWidth: '40%', barMaxWidth: 20,
        label: { show: true, position: 'top', formatter: '{c}', color: '#333' }, labelLayout: { hideOverlap: true },
      },
    }),
  },
  {
    title: '用户分布占比',
    failure: '玫瑰图数据加载失败',
    parts: [PieChart, LegendComponent],
    load: async range => (await selectPie({ ...range, state: 2 })).map(({ name, value }) => ({ name: name || '未知模块', value: Number(value) })),
    draw: items => ({
      color: [blue, '#52c41a', '#faad14', '#f5222d', '#722ed1', '#eb2f96', '#13c2c2', '#8d6e63'],
      animationDuration: 1500,
      legend: { bottom: 0, icon: 'circle', itemWidth: 10, itemGap: 0, textStyle: { ...text, lineHeight: 25, padding: [0, 8, 0, 0] } },
      series: {
        type: 'pie', roseType: 'area', radius: [50, '68%'], center: ['50%', '40%'], data: items,
        itemStyle: { borderColor: '#fff', borderWidth: 1 },
        label: { formatter: '{b}: {c}', fontSize: 12, overflow: 'break', edgeDistance: 0 }, labelLine: { length: 4, length2: 4 },
        emphasis: { scaleSize: 10, itemStyle: { opacity: 0.7 } },
      },
    }),
  },
]
