package android.content

import java.io.File
import kotlin.io.path.createTempDirectory

/** Stub of Android's class, with the files and preferences of one application. */
class Context {
  private val preferences = mutableMapOf<String, SharedPreferences>()
  val filesDir: File = createTempDirectory().toFile()

  init {
    Runtime.getRuntime().addShutdownHook(Thread { filesDir.deleteRecursively() })
  }

  fun getSharedPreferences(name: String, mode: Int) = preferences.getOrPut(name, ::SharedPreferences)

  companion object { const val MODE_PRIVATE = 0 }
}

class SharedPreferences {
  val all = mutableMapOf<String, Any>()

  @Suppress("UNCHECKED_CAST")
  private fun <Value> get(key: String, missing: Value) = all[key] as Value? ?: missing

  fun getString(key: String, missing: String?) = get(key, missing)
  fun getStringSet(key: String, missing: Set<String>?) = get(key, missing)
  fun getInt(key: String, missing: Int) = get(key, missing)
  fun getLong(key: String, missing: Long) = get(key, missing)
  fun edit() = Editor()

  /** Changes take effect with `commit` or `apply`. */
  inner class Editor {
    private val changes = mutableListOf<() -> Unit>()

    private fun put(key: String, value: Any) = apply { changes += { all[key] = value } }
    fun putString(key: String, value: String) = put(key, value)
    fun putStringSet(key: String, value: Set<String>) = put(key, value)
    fun putInt(key: String, value: Int) = put(key, value)
    fun putLong(key: String, value: Long) = put(key, value)
    fun remove(key: String) = apply { changes += { all.remove(key) } }
    fun apply() = changes.forEach { it() }
    fun commit() = apply()
  }
}
